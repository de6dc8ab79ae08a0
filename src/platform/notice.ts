/** A short notice. iOS has none of its own, so an alert of the app stands in. */
export function showNotice(text: string): void {
  // Later, because reducers show notices, too, and the store is made of them.
  setTimeout(() => {
    const { store } = require('src/store/store') as typeof import('src/store/store')
    const { showMessage } = require('src/alert/actions') as typeof import('src/alert/actions')
    store.dispatch(showMessage(text))
  })
}
