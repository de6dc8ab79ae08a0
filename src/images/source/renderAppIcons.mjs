// Draws the phones' icon, splash picture and notification icon from the mark of ../Logo.tsx:
// node src/images/source/renderAppIcons.mjs
import { readFileSync, writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { chromiumPath } from '../../../scripts/chromium.mjs'

/**
 * Resolves sources against this module, so they are found from any working directory. The output
 * paths under config/icons are relative to the working directory, hence the start from the
 * repository's root.
 */
const read = (file) => readFileSync(new URL(file, import.meta.url), 'utf8')
const logo = read('../Logo.tsx')
/**
 * The space before d keeps the pattern from matching an id attribute. Without a match,
 * destructuring null throws before anything is written.
 */
const [, outline] = logo.match(/ d="([^"]+)"/)
const [, green] = logo.match(/stopColor="([^"]+)"/)
const [, gold] = read('../../styles/colors.ts').match(/goldBrand\W+(#\w+)/)

const SIZE = 1024
/** By the share of the width that the mark takes. Android cuts away all but the middle 61%. */
const pictures = {
  icon: { share: 0.72, isOpaque: true },
  mark: { share: 0.52, isOpaque: false },
}

const browser = await chromium.launch({ executablePath: chromiumPath() })
const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } })
for (const [name, { share, isOpaque }] of Object.entries(pictures)) {
  await page.setContent(`
    <body style="margin: 0; height: 100vh; display: grid; place-items: center">
      <svg width="${share * SIZE}" viewBox="0 0 32 32">
        <linearGradient id="brand" gradientUnits="userSpaceOnUse" x1="34.337" y1="10.054" x2="28.937" y2="30.49">
          <stop offset="0.118" stop-color="${green}" /><stop offset="0.802" stop-color="${gold}" />
        </linearGradient>
        <path d="${outline}" fill="url(#brand)" />
      </svg>
    </body>`)
  await page.screenshot({ path: `config/icons/${name}.png`, omitBackground: !isOpaque })
}
await browser.close()

// The viewport of 32 matches the viewBox above, so the same outline fits unscaled. Android uses
// only the opacity of a notification icon, so plain white replaces the gradient.
writeFileSync(
  'config/icons/notification.xml',
  `<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="24dp"
    android:height="24dp"
    android:viewportWidth="32"
    android:viewportHeight="32">
  <path android:fillColor="#FFFFFF" android:pathData="${outline}"/>
</vector>
`
)
