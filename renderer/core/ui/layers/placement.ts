export interface Box {
  width: number
  height: number
}
export interface Point {
  x: number
  y: number
}
export type Side = 'top' | 'bottom' | 'left' | 'right'
export type Align = 'start' | 'center' | 'end'

const MARGIN = 8

/** Moves a box into the window, a margin from its edges; what is larger keeps its left and upper edge in sight. */
export function keepInWindow({ x, y }: Point, box: Box, window: Box): Point {
  return {
    x: Math.max(MARGIN, Math.min(x, window.width - box.width - MARGIN)),
    y: Math.max(MARGIN, Math.min(y, window.height - box.height - MARGIN)),
  }
}

const OPPOSITE: Record<Side, Side> = { top: 'bottom', bottom: 'top', left: 'right', right: 'left' }

/** Beside an element, on the other side when only that has room. */
export function placeBeside(anchor: DOMRect, box: Box, window: Box, side: Side, align: Align): Point {
  const space = {
    top: anchor.top,
    bottom: window.height - anchor.bottom,
    left: anchor.left,
    right: window.width - anchor.right,
  }
  const upright = side === 'top' || side === 'bottom'
  const need = (upright ? box.height : box.width) + 2 * MARGIN
  const taken = space[side] < need && space[OPPOSITE[side]] > space[side] ? OPPOSITE[side] : side
  const along = (start: number, end: number, size: number) =>
    align === 'start' ? start : align === 'end' ? end - size : (start + end - size) / 2
  const beside = {
    top: anchor.top - MARGIN - box.height,
    bottom: anchor.bottom + MARGIN,
    left: anchor.left - MARGIN - box.width,
    right: anchor.right + MARGIN,
  }[taken]
  const point = upright
    ? { x: along(anchor.left, anchor.right, box.width), y: beside }
    : { x: beside, y: along(anchor.top, anchor.bottom, box.height) }
  return keepInWindow(point, box, window)
}

export const windowBox = (): Box => ({ width: innerWidth, height: innerHeight })

/** Moves an element that is fixed to the window's corner beside another. */
export function moveBeside(element: HTMLElement, anchor: Element, side: Side, align: Align): void {
  const { offsetWidth: width, offsetHeight: height } = element
  const { x, y } = placeBeside(anchor.getBoundingClientRect(), { width, height }, windowBox(), side, align)
  element.style.translate = `${x}px ${y}px`
}
