import type { apiReducersList, reducersList } from 'src/root/reducersList'

type Slices = typeof reducersList & typeof apiReducersList

/** The whole state of the app. */
export type StoreState = {
  [Key in keyof Slices]: ReturnType<Slices[Key]>
}
