export interface BoxSize {
  w: number
  h: number
}

/** Tells an element's size in whole pixels whenever it changes. Returns the function that stops. */
export function watchBoxSize(element: HTMLElement, tell: (size: BoxSize) => void): () => void {
  // The page's own observers wait for the page's frames, and it draws none behind a game.
  const view = element.ownerDocument.defaultView!
  let told: BoxSize | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  function measure(): void {
    const { width, height } = element.getBoundingClientRect()
    const size = { w: Math.ceil(width), h: Math.ceil(height) }
    if (size.w !== told?.w || size.h !== told.h) tell((told = size))
  }
  function measureSoon(): void {
    clearTimeout(timer)
    timer = setTimeout(measure)
  }
  const sizes = new view.ResizeObserver(measure)
  sizes.observe(element)
  // A hidden window lays nothing out by itself, so it would never learn that there is something to show.
  const changes = new view.MutationObserver(measureSoon)
  changes.observe(element, { childList: true, subtree: true, attributes: true, characterData: true })
  measureSoon()
  return () => {
    clearTimeout(timer)
    sizes.disconnect()
    changes.disconnect()
  }
}
