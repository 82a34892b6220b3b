/** What has its text as its hint while the mouse is on it. */
let hinted: HTMLElement | undefined

const isCut = (element: HTMLElement): boolean =>
  element.scrollWidth > element.clientWidth && getComputedStyle(element).textOverflow === 'ellipsis'

/** A name that doesn't fit could be read nowhere. */
function showWhole({ target }: Event): void {
  hinted?.removeAttribute('title')
  hinted = undefined
  for (let element = target as Element | null; element; element = element.parentElement) {
    if (!(element instanceof HTMLElement) || !isCut(element)) continue
    const text = element.textContent.trim()
    // Its own hint, or one around it, may say it already.
    if (!text || element.title || element.closest<HTMLElement>('[title]')?.title.includes(text)) return
    element.title = text
    hinted = element
    return
  }
}

document.addEventListener('pointerover', showWhole)
