/**
 * Links that are secrets themselves: whoever reads a claim link takes its money, and whoever reads a
 * WalletConnect link listens in on the session. Both also come wrapped and percent-encoded in other links.
 */
const secretLink = /(jumpstart|wc(?::|%(?:25)*3a)).*/is

/** The address without the part that must never leave the phone or reach a log. */
export const redactUrl = (url: string): string => url.replace(secretLink, '$1')
