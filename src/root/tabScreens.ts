import { discoverTab, homeTab } from 'src/home/screens'
import { screenGroup } from 'src/navigator/screenLoader'
import { walletTab } from 'src/tokens/screens'

/** The bottom tabs, from left to right. */
export const tabScreens = screenGroup(walletTab, homeTab, discoverTab)
