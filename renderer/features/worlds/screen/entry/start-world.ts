import { watchContext } from '#core/graphics/context-loss.ts'
import { type GraphicsLevel, type GraphicsProfile, graphicsProfile } from '#core/graphics/quality.ts'
import { myWalker, walkTime } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import type { Point } from '#shared/world/geometry.ts'
import { walkerPosition, type WalkerState } from '#shared/world/walking.ts'
import type { LoadStep, WorldController } from '../../stage/world-controller.ts'

export const pause = (ms: number) => new Promise<void>((done) => setTimeout(done, ms))

const LOOK_EVERY_MS = 100

/** Waits for something, but not for ever. */
export async function until(isSo: () => boolean, longestMs: number): Promise<void> {
  for (let waited = 0; waited < longestMs && !isSo(); waited += LOOK_EVERY_MS) await pause(LOOK_EVERY_MS)
}

/** Where the user's pet is in the area. */
export function walkerNow(area: AreaId): WalkerState | undefined {
  const mine = myWalker(area)
  return mine && walkerPosition(mine, walkTime())
}

export interface BuildOptions {
  profile: GraphicsProfile
  start: Point
  onStep: (step: LoadStep) => void
}

/** What building and showing a world takes, be it 3-D or flat. */
export type BuiltWorld = Pick<WorldController, 'resize' | 'fps' | 'start' | 'dispose'>

export interface WorldPlan<World extends BuiltWorld> {
  area: AreaId
  /** Where the camera first looks while the user's pet isn't there. */
  gate: Point
  /** Loads the code and builds the world. */
  build: (canvas: HTMLCanvasElement, options: BuildOptions) => Promise<World>
  /** The same without 3-D, for where there is none or `build` fails. */
  buildFlat?: (canvas: HTMLCanvasElement, options: BuildOptions) => Promise<World>
  /** What must be there before the first picture. The signal ends the world. */
  furnish?: (world: World, onStep: (step: LoadStep) => void, signal: AbortSignal) => Promise<unknown>
  /** At the first picture. */
  open: (world: World, me: WalkerState | undefined) => void
}

/** `stopped`: the graphics card took the picture away. */
export type WorldTrouble = 'noWebGL' | 'failed' | 'stopped'

export interface WorldProgress<World> {
  /** Null until it stands. */
  world: World | null
  /** It is drawn. */
  isReady: boolean
  /** Null before the first. */
  step: LoadStep | null
  trouble: WorldTrouble | null
}

const FIRST_PICTURE_MS = 350

/**
 * Builds a world in an element, until the result is called. A canvas keeps its first antialiasing, and two starts may
 * overlap: so each has a canvas of its own.
 */
export function startWorld<World extends BuiltWorld>(
  place: Element,
  level: GraphicsLevel,
  { area, gate, build, furnish, open }: Omit<WorldPlan<World>, 'buildFlat'>,
  report: (news: Partial<WorldProgress<World>>) => void,
): () => void {
  const canvas = document.createElement('canvas')
  place.append(canvas)
  const ending = new AbortController()
  const { signal } = ending
  const unwatch = watchContext(canvas, (isLost) => report({ trouble: isLost ? 'stopped' : null }))
  signal.addEventListener('abort', unwatch)

  function onStep(step: LoadStep): void {
    // What it throws ends the building of a world that nobody will see.
    signal.throwIfAborted()
    report({ step })
  }
  async function run(): Promise<void> {
    const start = walkerNow(area) ?? gate
    const world = await build(canvas, { profile: graphicsProfile(level), start, onStep })
    if (signal.aborted) return world.dispose()
    signal.addEventListener('abort', world.dispose)
    report({ world })
    await furnish?.(world, onStep, signal)
    if (signal.aborted) return
    world.start()
    await pause(FIRST_PICTURE_MS)
    if (signal.aborted) return
    open(world, walkerNow(area))
    report({ isReady: true })
  }
  run().catch((error: unknown) => {
    if (signal.aborted) return
    console.error('O mundo não pôde ser montado:', error)
    report({ trouble: 'failed' })
  })
  return () => {
    canvas.remove()
    ending.abort()
    report({ world: null, isReady: false, step: null, trouble: null })
  }
}
