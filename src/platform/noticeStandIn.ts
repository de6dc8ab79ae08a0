/** How the app shows a notice where the system has no way; the app fills it in. */
export const noticeStandIn = { show: (_text: string) => {} }
