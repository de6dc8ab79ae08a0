/**
 * Lays a notice over the page and removes it by a timer; each call adds an element of its own.
 */
const VISIBLE_FOR_MS = 2000

export const showNotice: typeof import('./notice').showNotice = (text) => {
  const notice = document.createElement('div')
  // Set as text, so markup in a notice is shown literally.
  notice.textContent = text
  notice.role = 'status'
  notice.style.cssText =
    'position:fixed;z-index:9999;bottom:152px;left:50%;transform:translateX(-50%);' +
    'width:max-content;max-width:80%;padding:8px 16px;border-radius:20px;text-align:center;' +
    'background:#2e3338;color:#fff;font:14px/20px Inter-Regular,sans-serif'
  document.body.append(notice)
  setTimeout(() => notice.remove(), VISIBLE_FOR_MS)
}
