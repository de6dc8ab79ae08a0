import { createSelector } from '@reduxjs/toolkit'
import type { CategoryWithDapps, Dapp, DappCategory, DappWithCategoryNames } from 'src/dapps/types'
import type { StoreState } from 'src/store/StoreState'

export const dappsListApiUrlSelector = (state: StoreState) => state.dapps.dappListApiUrl
export const dappsWebViewEnabledSelector = (state: StoreState) => state.dapps.dappsWebViewEnabled
export const dappsListSelector = (state: StoreState) => state.dapps.dappsList
export const dappsListLoadingSelector = (state: StoreState) => state.dapps.dappsListLoading
export const dappsListErrorSelector = (state: StoreState) => state.dapps.dappsListError
export const dappsCategoriesSelector = (state: StoreState) => state.dapps.dappsCategories
export const favoriteDappIdsSelector = (state: StoreState) => state.dapps.favoriteDappIds

/** The dapp that is open in the app's own browser. */
export const activeDappSelector = ({ dapps }: StoreState) =>
  dapps.dappsWebViewEnabled ? dapps.activeDapp : null

const isCategoryWithDapps = ({ dapps }: CategoryWithDapps) => dapps.length > 0

export const dappCategoriesSelector = createSelector(
  [dappsCategoriesSelector, dappsListSelector],
  (categories, dapps) =>
    categories
      .map((category) => ({
        ...category,
        dapps: dapps.filter((dapp) => dapp.categories.includes(category.id)),
      }))
      .filter(isCategoryWithDapps)
)

export const dappsCategoriesAlphabeticalSelector = createSelector(
  dappCategoriesSelector,
  (categories) => [...categories].sort((a, b) => a.name.localeCompare(b.name))
)

const getDappsById = (dapps: Dapp[], ids: string[]) =>
  ids.flatMap((id) => dapps.find((dapp) => dapp.id === id) ?? [])

export const mostPopularDappsSelector = createSelector(
  [dappsListSelector, (state: StoreState) => state.dapps.mostPopularDappIds],
  getDappsById
)

/** In the order of the directory. */
export const favoriteDappsSelector = createSelector(
  [dappsListSelector, favoriteDappIdsSelector],
  (dapps, ids) => dapps.filter(({ id }) => ids.includes(id))
)

/** An id that names no category gives no name. */
function addCategoryNamesToDapps(dapps: Dapp[], categories: DappCategory[]) {
  const names = new Map(categories.map(({ id, name }) => [id, name]))
  return dapps.map(
    (dapp): DappWithCategoryNames => ({
      ...dapp,
      categoryNames: dapp.categories.flatMap((id) => names.get(id) ?? []),
    })
  )
}

export const dappListWithCategoryNamesSelector = createSelector(
  [dappsListSelector, dappsCategoriesSelector],
  addCategoryNamesToDapps
)

export const favoriteDappsWithCategoryNamesSelector = createSelector(
  [dappListWithCategoryNamesSelector, favoriteDappIdsSelector],
  (dapps, ids) => dapps.filter(({ id }) => ids.includes(id))
)

export const nonFavoriteDappsWithCategoryNamesSelector = createSelector(
  [dappListWithCategoryNamesSelector, favoriteDappIdsSelector],
  (dapps, ids) => dapps.filter(({ id }) => !ids.includes(id))
)
