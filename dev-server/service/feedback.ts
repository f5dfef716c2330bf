import type { Project } from '../company/projects';
import { Refusal } from '../refusal';
import { now, timeText } from '../time';
import type { Account } from '../types';

interface Feedback {
  id: string;
  project: Project;
  by: Account;
  at: Date;
  text: string;
}

/** What people say of how projects go. Only what stands here changes it. */
export class Feedbacks {
  /** The latest first. */
  readonly all: Feedback[] = [];

  constructor(private readonly nextId: () => number) {}

  of(project: Project): Feedback[] {
    return this.all.filter((one) => one.project === project);
  }

  add(project: Project, by: Account, text: string, at = now()): void {
    this.all.unshift({ id: String(this.nextId()), project, by, at, text: this.checked(text) });
  }

  /** Nobody takes back what others have said. */
  remove(project: Project, by: Account, id: string): void {
    const index = this.all.findIndex((one) => one.id === id && one.project === project);
    if (index < 0) throw new Refusal('反馈不存在');
    if (this.all[index].by !== by) throw new Refusal('只能删除自己的反馈');
    this.all.splice(index, 1);
  }

  /** The one of a month such as "2026-05": whoever writes last has written it. */
  ofMonth(project: Project, month: string): Feedback | undefined {
    return this.of(project).find(({ at }) => timeText(at).startsWith(month));
  }

  write(project: Project, by: Account, text: string, at = now()): void {
    const held = this.ofMonth(project, timeText(at).slice(0, 7));
    if (held) Object.assign(held, { by, at, text: this.checked(text) });
    else this.add(project, by, text, at);
  }

  private checked(text: string): string {
    if (!text.trim()) throw new Refusal('反馈信息不能为空');
    return text;
  }
}
