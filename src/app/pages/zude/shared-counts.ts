/**
 * What every reply tells anew, whichever list was asked for. Answers may overtake each other: the newest question
 * counts. `const tell = this.counts.ask(); tell(await …)`
 */
export class SharedCounts<Counts extends object> {
  value: Partial<Counts> = {};
  private asked = 0;
  private told = 0;

  ask() {
    const asked = ++this.asked;
    return (counts: Counts) => {
      if (asked < this.told) return;
      this.told = asked;
      this.value = counts;
    };
  }
}
