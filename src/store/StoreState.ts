import type { reducersList } from 'src/root/reducersList'

/** The whole state of the app. */
export type StoreState = {
  [Key in keyof typeof reducersList]: ReturnType<(typeof reducersList)[Key]>
}
