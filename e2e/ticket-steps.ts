import { expect, type Page } from '@playwright/test';
import type { ZudeTicketDetail } from '../src/app/models/service/ticket';
import type { TestAccount } from './support';

/** A ticket of the account's own, as the phone reads it; its members may be chosen. */
export async function giveTicket(
  page: Page,
  { username }: TestAccount,
  data: ZudeTicketDetail = {},
): Promise<{ id: string; held: ZudeTicketDetail }> {
  const answer = await page.request.post(`/control/accounts/${username}/tickets`, { data });
  const held: ZudeTicketDetail = await answer.json();
  return { id: String(held.tktInfo!.zude_tkt_ticket_id), held };
}

/** What the server holds of a ticket. */
export async function heldTicket(page: Page, id: string): Promise<ZudeTicketDetail> {
  return (await page.request.get(`/control/tickets/${id}`)).json();
}

/** Opens the hub as the mini-app of the host app, where the account is signed in. */
export async function openInHost(page: Page, { username }: TestAccount) {
  const started = await page.request.post(`/control/accounts/${username}/sessions`);
  const { sessionId } = await started.json();
  await page.goto(`/apps/direrid/?sessionid=${sessionId}`);
}

export async function openHub(page: Page) {
  await page.getByRole('tab', { name: '工单', exact: true }).click();
  await expect(page.locator('my-tickets')).toBeAttached();
}

/** One of the hub's lists, by its title without the number behind it. */
export const listTab = (page: Page, title: string) =>
  page.locator('ion-segment-button').filter({ hasText: title, visible: true });

/** Answers the next request to an address of the ticket server in another way, or not at all. */
export const breakDown = (
  page: Page,
  { username }: TestAccount,
  path: string,
  fault: object = { status: 500 },
) =>
  page.request.post('/control/faults', {
    data: { path: `/api/v1/${path}`, username, ...fault },
  });
