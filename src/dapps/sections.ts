import type { ParseKeys } from 'i18next'
import { searchDappList } from 'src/dapps/searchDappList'
import { type Dapp, DappSection, type DappWithCategoryNames } from 'src/dapps/types'

export interface Section {
  dappSection: DappSection
  titleKey: ParseKeys
  data: Dapp[]
}

const MOST_ON_CARD = 5
/** With more favourites the card has no room for popular dapps. */
const FEW_FAVORITES = 2

const favoritesSection = (data: Dapp[]): Section[] =>
  data.length > 0
    ? [
        {
          dappSection: DappSection.FavoritesDappScreen,
          titleKey: 'dappsScreen.favoriteDapps',
          data,
        },
      ]
    : []

export function explorerSections(
  lists: Record<'favorites' | 'others', DappWithCategoryNames[]>,
  searchTerm: string,
  filter: (dapp: Dapp) => boolean = () => true
): Section[] {
  const narrow = (dapps: DappWithCategoryNames[]) =>
    searchTerm ? searchDappList(dapps.filter(filter), searchTerm) : dapps.filter(filter)
  const favorites = narrow(lists.favorites)
  const others = narrow(lists.others)
  const isEmpty = favorites.length === 0 && others.length === 0
  const titleKey = isEmpty ? 'dappsScreen.favoriteDappsAndAll' : 'dappsScreen.allDapps'
  return [...favoritesSection(favorites), { dappSection: DappSection.All, titleKey, data: others }]
}

export function discoverSections(favorites: Dapp[], mostPopular: Dapp[]): Section[] {
  const sections = favoritesSection(favorites.slice(0, MOST_ON_CARD))
  if (favorites.length <= FEW_FAVORITES) {
    sections.push({
      dappSection: DappSection.MostPopular,
      titleKey: 'dappsScreen.mostPopularDapps',
      data: mostPopular
        .filter(({ id }) => !favorites.some((favorite) => favorite.id === id))
        .slice(0, MOST_ON_CARD - favorites.length),
    })
  }
  return sections
}
