/** Where the user is, as far as that is known. */
export interface UserLocationData {
  /** Two capital letters, such as "DE". */
  countryCodeAlpha2: string | null
  region: string | null
  ipAddress: string | null
}
