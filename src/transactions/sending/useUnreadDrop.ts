import type BigNumber from 'bignumber.js'
import { useEffect, useState } from 'react'

/** In ms. A finger that is on its way by then has agreed to what was shown before. */
const READING_TIME = 1000

/**
 * For a review whose renewal may bring less for the same money.
 *
 * @param terms what the user has entered: another entry brings another amount, and is no drop
 * @returns true for a moment after the amount has fallen, in which nobody can have read it: the button is off
 */
export function useUnreadDrop(amount: BigNumber | undefined, terms: string): boolean {
  const [shown, setShown] = useState({ amount, terms, isUnread: false })
  if (amount?.isFinite() && (terms !== shown.terms || !shown.amount?.eq(amount))) {
    const isUnread = terms === shown.terms && !!shown.amount?.gt(amount)
    setShown({ amount, terms, isUnread })
  }
  useEffect(() => {
    if (!shown.isUnread) return
    const timer = setTimeout(() => setShown({ ...shown, isUnread: false }), READING_TIME)
    return () => clearTimeout(timer)
  }, [shown])
  return shown.isUnread
}
