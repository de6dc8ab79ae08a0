import type { Page } from '@playwright/test'
import { tokens } from 'services/tokens'

/**
 * The texts that end in dots, stick out of the screen or of a box that hides them, lose their marks
 * above or below, break a word, or run into a neighbour in the top bar. A token's name may be cut.
 */
export async function cutTexts(page: Page): Promise<string[]> {
  const cut = await page.evaluate(findCutTexts)
  return cut.filter((text) => !tokens.some(({ name }) => name === text))
}

function findCutTexts() {
  const TOP_BAR = 56
  const STILL = ['none', 'matrix(1, 0, 0, 1, 0, 0)']
  const canvas = document.createElement('canvas').getContext('2d')!
  const cut: string[] = []
  const inTopBar: DOMRect[] = []
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  for (let node = texts.nextNode(); node; node = texts.nextNode()) {
    const text = node.textContent!
    const element = node.parentElement!
    const isHidden = element.closest('[aria-hidden=true], [inert], textarea')
    if (isHidden || !element.checkVisibility({ opacityProperty: true })) continue
    const range = document.createRange()
    range.selectNodeContents(node)
    const place = range.getBoundingClientRect()
    const { left, right, top, bottom } = place
    // What lies beside the screen is not cut, such as the next page of a pager.
    if (!place.height || left >= innerWidth || right <= 0) continue

    canvas.font = getComputedStyle(element).font
    const ink = canvas.measureText(text)
    const inkTop = top + ink.fontBoundingBoxAscent - ink.actualBoundingBoxAscent
    const inkBottom = bottom - ink.fontBoundingBoxDescent + ink.actualBoundingBoxDescent
    let isCut = false
    let isMovable = false
    let isInRow = false
    for (let box: Element | null = element; box; box = box.parentElement) {
      const { overflowX, overflowY, transform } = getComputedStyle(box)
      // What scrolls or slides, such as a sheet, is meant to leave its box.
      isMovable = [overflowX, overflowY].includes('auto') || !STILL.includes(transform)
      // The screen's edge cuts a row that scrolls sideways, and so tells that there is more.
      isInRow = overflowX === 'auto'
      if (isMovable) break
      const edges = box.getBoundingClientRect()
      isCut ||= overflowX !== 'visible' && (left < edges.left - 1 || right > edges.right + 1)
      isCut ||= overflowY !== 'visible' && (inkTop < edges.top - 1 || inkBottom > edges.bottom + 1)
    }
    isCut ||= !isInRow && (left < -1 || right > innerWidth + 1)
    if (!isMovable && bottom < TOP_BAR) {
      isCut ||= inTopBar.some(
        (other) =>
          Math.min(right, other.right) - Math.max(left, other.left) > 1 &&
          Math.min(bottom, other.bottom) - Math.max(top, other.top) > 4
      )
      inTopBar.push(place)
    }
    for (const word of text.matchAll(/[\p{sc=Latin}\p{sc=Cyrillic}]{4,}/gu)) {
      range.setStart(node, word.index)
      range.setEnd(node, word.index + word[0].length)
      isCut ||= new Set([...range.getClientRects()].map((line) => line.top)).size > 1
    }
    if (isCut) cut.push(text)
  }
  return cut
}
