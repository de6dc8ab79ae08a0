/** An entry of the directory. */
export interface Dapp {
  id: string
  /** Ids of categories. */
  categories: string[]
  name: string
  iconUrl: string
  description: string
  /** With the wallet's address filled in. */
  dappUrl: string
}

export interface DappWithCategoryNames extends Dapp {
  categoryNames: string[]
}

/** The part of a list that a dapp was opened from. */
export enum DappSection {
  Featured = 'featured',
  All = 'all',
  FavoritesDappScreen = 'favorites dapp screen',
  MostPopular = 'mostPopular',
}

export interface ActiveDapp extends Dapp {
  openedFrom: DappSection
  categoryNames?: string[]
}

export interface DappCategory {
  id: string
  name: string
  fontColor?: string
  backgroundColor?: string
}

export interface CategoryWithDapps extends DappCategory {
  dapps: Dapp[]
}

export interface DappDirectory {
  dapps: Dapp[]
  categories: DappCategory[]
  /** The most popular first. */
  mostPopularDappIds: string[]
}
