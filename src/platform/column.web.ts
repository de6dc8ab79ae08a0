import { Dimensions } from 'react-native'

/**
 * In a wide window the page is a column of a phone's width (public/index.html). For the app and its
 * libraries that column is the window.
 */
function narrowToColumn() {
  const window = Dimensions.get('window')
  window.width = Math.min(window.width, document.body.offsetWidth || window.width)
}

// The build draws the welcome screen where there is no page. As the first listener, this corrects
// each new size before any other reads it.
if (typeof document !== 'undefined') {
  narrowToColumn()
  Dimensions.addEventListener('change', narrowToColumn)
}
