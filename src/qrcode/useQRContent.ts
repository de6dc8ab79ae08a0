interface User {
  address: string
  displayName?: string | null
  e164PhoneNumber?: string | null
}

/** What one's own code holds: the address alone, which every wallet reads, and nothing that others could learn. */
export const useQRContent = ({ address }: User) => address
