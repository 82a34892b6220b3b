import { createContext, use, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { createFrameLoop } from '#core/graphics/frames.ts'
import { myWalker, walkTime } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { walkerPosition, type WalkerState } from '#shared/world/walking.ts'
import type { ScreenPoint, WorldController } from '../../stage/world-controller.ts'

/** Nearer to its target than this, a walker's direction is chance. */
const SURE_DIRECTION = 1

/** What lies over a picture asks of it. */
export type SeenWorld = Pick<WorldController, 'turn' | 'yaw' | 'ground' | 'project' | 'pick'>

/** What lies over a picture reads this at each frame. Nothing of it redraws React. */
export class WorldView {
  /** Null while nothing is drawn. */
  world: SeenWorld | null = null
  /** The user's walker in this frame. */
  me: WalkerState | undefined
  /** Where it goes or last went, as a unit vector on the map. */
  heading: Point = { x: 0, y: -1 }
  /** Where the mouse is over the picture, in the window's pixels. */
  mouse: Point | null = null
  private steps = new Set<() => void>()
  private picked: { mouse: Point; ground: Point | null } | null = null

  /** From now on `step` is called at each frame, until the result is. */
  each = (step: () => void): (() => void) => {
    this.steps.add(step)
    return () => void this.steps.delete(step)
  }
  headFor = (from: Point, to: Point): void => {
    const left = distance(from, to)
    if (left > SURE_DIRECTION) this.heading = { x: (to.x - from.x) / left, y: (to.y - from.y) / left }
  }
  pointAt = (mouse: Point | null): void => void (this.mouse = mouse)

  /** The ground under the mouse, looked for once in a frame: it makes the browser lay the page out. */
  pointed = (): Point | null => {
    const { mouse, world } = this
    if (!mouse || !world) return null
    if (this.picked?.mouse !== mouse) this.picked = { mouse, ground: world.pick(mouse.x, mouse.y) }
    return this.picked.ground
  }

  /** Follows a world that is drawn already, so that each frame places things over the picture that is just there. */
  run = (area: AreaId, world: SeenWorld, lead: (me: WalkerState) => void): (() => void) => {
    this.world = world
    const loop = createFrameLoop(() => {
      this.picked = null
      const mine = myWalker(area)
      this.me = mine && walkerPosition(mine, walkTime())
      if (mine && this.me) {
        const { x, y, moving } = this.me
        if (moving) this.headFor({ x, y }, { x: mine.tx, y: mine.ty })
        lead(this.me)
      }
      for (const step of this.steps) step()
    })
    loop.start()
    return () => {
      loop.stop()
      this.world = null
    }
  }
}

export const WorldViewContext = createContext<WorldView | null>(null)

export const useWorldView = (): WorldView => use(WorldViewContext)!

/** `lead` comes first at each frame, for the screen itself, and only while the user's pet is in the area. */
export function useWorldFrames(
  view: WorldView,
  area: AreaId,
  world: SeenWorld | null,
  lead: (me: WalkerState) => void,
): void {
  const onFrame = useEffectEvent(lead)
  useLayoutEffect(() => {
    if (world) return view.run(area, world, (me) => onFrame(me))
  }, [view, area, world])
}

/** Beyond this a thing fills the picture: the camera is in it. */
const CLOSEST_SCALE = 600

export const isOnScreen = ({ z, scale }: ScreenPoint): boolean =>
  z > -1 && z < 1 && scale > 0 && scale < CLOSEST_SCALE

export interface Spot {
  at: Point
  /** Above the ground, in world units. */
  lift?: number
}

export const moveThere = (element: HTMLElement, { x, y }: ScreenPoint): void => {
  element.style.translate = `${x.toFixed(1)}px ${y.toFixed(1)}px`
}

/** For what the picture's edge may not cut off: by `--x` and `--y` its style keeps it whole. */
export function moveWhole(element: HTMLElement, point: ScreenPoint): void {
  moveThere(element, point)
  element.style.setProperty('--x', `${point.x.toFixed(1)}px`)
  element.style.setProperty('--y', `${point.y.toFixed(1)}px`)
}

/**
 * Keeps an element over a point of the map; it is hidden while `spot` gives nothing or the point is out of sight. The
 * element needs `world-anchor`, or a rule that puts it at the picture's top left corner.
 */
export function useAnchor<T extends HTMLElement>(
  spot: () => Spot | null | undefined | false,
  place: (element: T, point: ScreenPoint) => void = moveThere,
) {
  const view = useWorldView()
  const ref = useRef<T>(null)
  const onFrame = useEffectEvent(() => {
    const element = ref.current
    const found = spot()
    const { world } = view
    if (!element || !world) return
    const point = found && world.project(world.ground(found.at, found.lift))
    const isSeen = point && isOnScreen(point)
    element.style.visibility = isSeen ? '' : 'hidden'
    if (isSeen) place(element, point)
  })
  useLayoutEffect(() => {
    // Until the first frame has placed it.
    if (ref.current) ref.current.style.visibility = 'hidden'
    return view.each(() => onFrame())
  }, [view])
  return ref
}

/** Calls back at each frame. */
export function useEachFrame(work: (view: WorldView) => void): void {
  const view = useWorldView()
  const onFrame = useEffectEvent(work)
  useEffect(() => view.each(() => onFrame(view)), [view])
}
