import 'src/platform/runtime'
import './loadPart'

// The exported app also runs once without a browser, to draw its welcome screen (scripts/finishPage.ts).
if (typeof document === 'undefined') {
  globalThis.welcomePage = import('src/root/welcomePage').then((page) => page.renderWelcomePage())
} else {
  require('../../index')
}
