/**
 * Links that are secrets themselves: whoever reads a claim link takes its money, and whoever reads a
 * WalletConnect link listens in on the session. Both also come wrapped and percent-encoded in other links.
 */
const secretLink = /(jumpstart(?=\/|%(?:25)*2f)|wc(?::|%(?:25)*3a))[^\s"'<>]+/gi

/**
 * A node's refusal quotes the request. What it refuses may be a good payment a minute later, and anyone
 * who has the signed bytes can make it.
 */
const signedPayment = /(eth_sendRawTransaction\W+params\W+0x)[\da-f]+/gi

/** The engagement service's client logs the push token that it is given, and logs go to the help desk. */
const pushToken = /(received : token: ')[^']+/g

/** Many a site signs people in by what follows the path. */
const query = /(\bhttps?:\/\/[^\s"'<>\\?#]+)[?#][^\s"'<>\\]*/gi

/** A pay link tells who is paid. */
const payeeInLink = /((?:displayName|e164PhoneNumber)(?:=|%(?:25)*3d))[^\s"<>&]+/gi

/** Whether the link is a key, and so may not be stored. */
export const holdsSecretLink = (text: string) => text.search(secretLink) >= 0

/** The address, or any text with addresses in it, without what must never leave the phone. */
export const redactUrl = (text: string): string =>
  [query, secretLink, signedPayment, pushToken, payeeInLink].reduce(
    (rest, secret) => rest.replace(secret, '$1'),
    text
  )

/** The same for all texts of a record that is on its way to a service. */
export const redactUrls = <Data>(data: Data): Data =>
  JSON.parse(JSON.stringify(data), (_, value) =>
    typeof value === 'string' ? redactUrl(value) : value
  )
