import { noticeStandIn } from 'src/platform/noticeStandIn'

/** A short notice. iOS has none of its own, so the app shows it. */
export function showNotice(text: string): void {
  // Later, because reducers show notices, too, and no action may be dispatched while one runs.
  setTimeout(() => noticeStandIn.show(text))
}
