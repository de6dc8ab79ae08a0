/*
 * Looks a PIN up in a packed list of numbers, three bytes each, by binary search.
 */
import { base64 } from '@scure/base'
import { weakPins } from 'src/pincode/weakPins'

const ENTRY_BYTES = 3

/** The PINs that people choose too often. Import it when it's needed: the list is long. */
export class PinBlocklist {
  private readonly bytes = base64.decode(weakPins)

  size = () => Math.floor(this.bytes.length / ENTRY_BYTES)

  /**
   * Relies on entries in ascending order. Leading zeros vanish in parsing, so '001234' is searched
   * as 1234.
   */
  contains(pin: string): boolean {
    const searched = Number.parseInt(pin, 10)
    // Negated as a whole so that NaN, which fails both comparisons, throws too.
    if (!(searched >= 0 && searched <= 1_000_000)) {
      throw new Error('failed to parse integer from blocklist search PIN')
    }
    let start = 0
    let end = this.size()
    while (start < end) {
      const middle = Math.floor((start + end) / 2)
      const entry = this.entryAt(middle)
      if (entry === searched) {
        return true
      }
      if (searched < entry) {
        end = middle
      } else {
        start = middle + 1
      }
    }
    return false
  }

  /**
   * Highest byte first: 1, 226, 64 give 65536 + 57856 + 64 = 123456.
   */
  private entryAt(index: number): number {
    const [high, middle, low] = this.bytes.subarray(index * ENTRY_BYTES, (index + 1) * ENTRY_BYTES)
    return (high! << 16) | (middle! << 8) | low!
  }
}
