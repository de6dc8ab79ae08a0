import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const nftScreens = screenGroup(
  screen(Screens.NftsInfoCarousel, () => import('src/nfts/NftsInfoCarousel'))
)
