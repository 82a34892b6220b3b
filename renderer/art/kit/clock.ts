/**
 * Loops inside a drawing run on the page's main thread, beside the call. So a drawing rests while nobody
 * can see it, and those that needn't be fluid are moved on in steps by one timer.
 */

/** Steps a second. A drawing without a pace runs freely. */
export type Pace = 15 | 30
/** Of a paced drawing while another program has the focus: each step has the whole page laid out, beside a game. */
const BESIDE = 5

interface Drawing {
  pace: Pace | undefined
  /** Draws what is empty so far. */
  onNear?: () => void
  inView: boolean
  /** In view or almost: it shows, and moves only in view. */
  near: boolean
  /** It lies in something that was told to rest. */
  stopped?: boolean
  /** When it was last moved on. */
  steppedAt: number
  /** It has been seen, and all its parts were put in their places. */
  placed?: boolean
}

/** A drawing shows this far outside the view, so that scrolling shows no empty box. */
const NEAR_MARGIN = '120px'
/** Timers come a little early at times; without slack a step would wait for the next tick. */
const STEP_SLACK_MS = 8
/** Where a drawing that never ran stands still. At 0 lightning is dark, and most sparkles are out. */
const STILL_SECONDS = 1.45

const drawings = new Map<SVGSVGElement, Drawing>()
/** Their sheets' loops are paused, and must be set going when they lose their pace. */
const paced = new WeakSet<SVGSVGElement>()
const restingRoots = new Set<Element>()
let observers: IntersectionObserver[] | undefined
let timer: { id: ReturnType<typeof setInterval>; pace: number } | undefined
let windowHidden = false
let heldAt: number | undefined

for (const change of ['focus', 'blur']) globalThis.addEventListener?.(change, () => setTimer())

/** Rests every drawing while the window is hidden: this program's hidden window goes on drawing. */
export function restAllDrawings(rest: boolean): void {
  windowHidden = rest
  applyToAll()
}

/** Rests the drawings inside an element, also those still to come. Returns the function that wakes them. */
export function restDrawingsIn(root: Element): () => void {
  restingRoots.add(root)
  applyToAll()
  return () => {
    restingRoots.delete(root)
    applyToAll()
  }
}

/** Shows every drawing, in view or not, stopped at one moment: for pictures taller than the window. */
export function holdDrawingsAt(seconds: number | undefined): void {
  heldAt = seconds
  applyToAll()
}

/** A drawing within a drawing keeps the outermost one's time. */
function outermost(svg: SVGSVGElement): SVGSVGElement {
  const outer = svg.parentElement?.closest<SVGSVGElement>('svg[data-art]')
  return outer ? outermost(outer) : svg
}

/**
 * Takes over the clock of a drawing. Returns the function that gives it back. One with an `onNear` counts as out of
 * view until it is seen: asked for its loops in a list's hidden part, each would have the page lay that part out.
 */
export function watchDrawing(svg: SVGSVGElement, pace: Pace | undefined, onNear?: () => void): () => void {
  const root = outermost(svg)
  if (root !== svg) {
    apply(root)
    return () => {}
  }
  if (pace) paced.add(svg)
  else if (paced.delete(svg)) for (const loop of sheetLoopsOf(svg)) loop.play()
  const isSeen = !onNear
  drawings.set(svg, { pace, onNear, inView: isSeen, near: isSeen, steppedAt: 0 })
  // An inner <svg> has no box once its content is hidden, and would never be seen to come back.
  if (!svg.ownerSVGElement) for (const observer of viewObservers()) observer.observe(svg)
  apply(svg)
  setTimer()
  return () => {
    for (const observer of observers ?? []) observer.unobserve(svg)
    drawings.delete(svg)
    setTimer()
  }
}

/** In this order, or what is only near would be placed as if it moved. What touches the view's edge isn't in it yet. */
const viewObservers = () => (observers ??= [observeView('inView', '-1px'), observeView('near', NEAR_MARGIN)])

function observeView(part: 'near' | 'inView', margin: string): IntersectionObserver {
  const margins = { rootMargin: margin, scrollMargin: margin }
  return new IntersectionObserver((entries) => {
    for (const { target, isIntersecting } of entries) {
      const svg = target as SVGSVGElement
      const drawing = drawings.get(svg)
      if (!drawing) continue
      if (drawing[part] !== isIntersecting) {
        drawing[part] = isIntersecting
        apply(svg)
      }
      if (!isIntersecting) continue
      placeParts(svg, drawing)
      drawing.onNear?.()
    }
    setTimer()
  }, margins)
}

const isAwake = (drawing: Drawing) =>
  drawing.inView && !drawing.stopped && !windowHidden && heldAt === undefined

/** Every <svg> has a clock of its own, the inner ones too. */
const clocksOf = (svg: SVGSVGElement) => [svg, ...svg.getElementsByTagName('svg')]

/** One of them left running would have the page draw every frame after all. */
const sheetLoopsOf = (svg: SVGSVGElement) =>
  svg.getAnimations?.({ subtree: true }).filter((animation) => 'animationName' in animation) ?? []

function apply(svg: SVGSVGElement): void {
  const drawing = drawings.get(svg)
  if (!drawing) return
  drawing.stopped = [...restingRoots].some((root) => root.contains(svg))
  const awake = isAwake(drawing)
  if (awake) svg.removeAttribute('data-rest')
  else svg.setAttribute('data-rest', drawing.near || heldAt !== undefined ? 'still' : 'away')
  drawing.steppedAt = performance.now()
  for (const clock of clocksOf(svg)) {
    if (awake && !drawing.pace) clock.unpauseAnimations()
    else clock.pauseAnimations()
    if (heldAt !== undefined) clock.setCurrentTime(heldAt)
  }
}

/** A clock that stands still places nothing by itself: what it never moved would lie in the corner. */
function placeParts(svg: SVGSVGElement, drawing: Drawing): void {
  const awake = isAwake(drawing)
  if (awake && !drawing.pace) return
  drawing.placed = true
  const earliest = awake || heldAt !== undefined ? 0 : STILL_SECONDS
  for (const clock of clocksOf(svg)) clock.setCurrentTime(Math.max(clock.getCurrentTime(), earliest))
}

/** Call it when a drawing may have got new parts. */
export function placeNewParts(svg: SVGSVGElement): void {
  const root = outermost(svg)
  const drawing = drawings.get(root)
  if (drawing?.placed && drawing.near) placeParts(root, drawing)
}

function applyToAll(): void {
  for (const svg of drawings.keys()) apply(svg)
  setTimer()
}

const paceOf = ({ pace }: Drawing): number => Math.min(pace ?? 0, document.hasFocus() ? Infinity : BESIDE)

function setTimer(): void {
  let pace = 0
  for (const drawing of drawings.values()) if (isAwake(drawing)) pace = Math.max(pace, paceOf(drawing))
  if (pace === (timer?.pace ?? 0)) return
  clearInterval(timer?.id)
  timer = pace ? { id: setInterval(step, 1000 / pace), pace } : undefined
}

function isDue(drawing: Drawing, now: number): boolean {
  const pace = paceOf(drawing)
  if (!pace || !isAwake(drawing)) return false
  return pace === timer?.pace || now - drawing.steppedAt >= 1000 / pace - STEP_SLACK_MS
}

function step(): void {
  const now = performance.now()
  // All are asked before any is moved: each question after a move has the page work out its styles again.
  const due = [...drawings]
    .filter(([, drawing]) => isDue(drawing, now))
    .map(([svg, drawing]) => ({ svg, drawing, loops: sheetLoopsOf(svg) }))
  for (const { svg, drawing, loops } of due) {
    const passed = now - drawing.steppedAt
    drawing.steppedAt = now
    const time = svg.getCurrentTime() + passed / 1000
    for (const clock of clocksOf(svg)) {
      clock.pauseAnimations()
      clock.setCurrentTime(time)
    }
    for (const loop of loops) {
      loop.pause()
      loop.currentTime = Number(loop.currentTime) + passed
    }
  }
}
