const THAI = '\\u0E00-\\u0E7F'
const ATOM = `[A-Za-z0-9!#$%&'*+\\-/=?^_\`{|}~${THAI}]`
const DOMAIN = `[A-Za-z0-9${THAI}]`
/** A local part without a dot at its ends or two in a row, and a domain whose last label starts with a letter. */
const address = new RegExp(
  `^${ATOM}(\\.?${ATOM})*@${DOMAIN}(-*\\.?${DOMAIN})*\\.[A-Za-z${THAI}](-?${DOMAIN})+$`
)

export function validateEmail(email: string): boolean {
  const parts = email.split('@')
  const [local = '', domain = ''] = parts
  const labels = domain.split('.')
  return (
    parts.length === 2 &&
    local.length <= 64 &&
    domain.length <= 255 &&
    (labels[1]?.length ?? 0) >= 2 &&
    labels.every((label) => label.length <= 63) &&
    address.test(email)
  )
}
