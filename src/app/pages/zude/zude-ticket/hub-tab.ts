/**
 * What the hub knows of its tabs. Each of them lives as long as the hub does, and provides itself:
 * `providers: [{ provide: HubTab, useExisting: MyTickets }]`.
 */
export abstract class HubTab {
  /** The tab's filters are open. */
  filtering = false;

  /** The rows on the screen were asked with them. */
  get filtered() {
    return false;
  }

  /** The user comes back to the hub: what the pages above it have changed must show. */
  entered() {}
}
