// Enough of an account to recognise it by, too little to use it.

export function getObfuscatedAccountNumber(accountNumber: string) {
  const shown = Math.min(accountNumber.length - 3, 4)
  return shown > 0 ? `...${accountNumber.slice(-shown)}` : ''
}

export function getObfuscatedEmail(email: string) {
  const [name = '', domain = ''] = email.split('@')
  return `${name.slice(0, Math.min(name.length - 1, 3))}***@${domain}`
}
