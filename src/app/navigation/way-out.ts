/** Each open page has its own: what its back arrow does, so that the back key can do the same. */
export class WayOut {
  take?: () => void;
}
