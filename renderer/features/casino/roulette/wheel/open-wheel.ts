/*
 * Runs the 3-D wheel on a canvas. Each frame moves the camera, reads the table, lets the replayer
 * keep or start a spin, works out the WheelState for the server's time and sets the scene from it.
 * The ball's place comes from the clock and not from the frame before, so dropped frames don't
 * delay it. The caller has to call close to end the loop and free the scene.
 */
import { Vector3 } from 'three'
import { createFrameLoop, frameTime, wallTime } from '#core/graphics/frames.ts'
import { watchSize } from '#core/graphics/surface.ts'
import type { RouletteRound } from '#shared/casino/records.ts'
import { BALL_RADIUS, BALL_SLOPE_R, bowlHeight, POCKET_ANGLE } from '#shared/casino/roulette-wheel.ts'
import { clamp } from '#shared/numbers.ts'
import { animateBulbs } from './bulbs.ts'
import { createReplayer, isWinShown, type WheelState, wheelStateAt } from './replay.ts'
import { buildWheelScene, DEFAULT_CAMERA_POS, DEFAULT_TARGET, WHEEL_FOV } from './scene.ts'

const RETURN_MS = 900
/** Wide enough for the rim. */
const WHEEL_ASPECT = 1.2

export interface WheelView {
  table: RouletteRound
  /** The server's clock less this computer's. */
  offset: number
}

interface OpenWheelOptions {
  canvas: HTMLCanvasElement
  /** Whose size the picture takes. */
  area: HTMLElement
  /**
   * Called in each drawn frame, so a new table or offset takes effect without opening the wheel
   * again.
   */
  read: () => WheelView
  /** Whether the user has turned the camera away. */
  onTurned: (isTurned: boolean) => void
}

/** Draws the wheel until `close`. Throws where there is no WebGL. */
export function openWheel({ canvas, area, read, onTurned }: OpenWheelOptions) {
  const wheel = buildWheelScene(canvas)
  const { surface, scene, camera, controls } = wheel
  const replay = createReplayer()
  const openedAt = frameTime()
  // Holds the start of the camera's way back; while it is null the controls steer.
  let comingBack: { startedAt: number; position: Vector3; target: Vector3 } | null = null

  controls.addEventListener('start', () => onTurned(true))
  const stopWatching = watchSize(area, (width, height) => {
    // Without a size there is no ratio to divide by. A ratio of 0.6, half of WHEEL_ASPECT, doubles
    // the angle of view, and wide boxes keep WHEEL_FOV.
    if (!width || !height) return
    // A narrow box would cut the wheel off.
    camera.fov = WHEEL_FOV * Math.max(1, WHEEL_ASPECT / (width / height))
    surface.resize(width, height, camera)
  })

  function moveCamera(time: number): void {
    if (!comingBack) return void controls.update()
    const { startedAt, position, target } = comingBack
    const k = clamp((time - startedAt) / RETURN_MS, 0, 1)
    // Fast first and slow at the end: after half the time the camera has done 87.5% of the way.
    const eased = 1 - (1 - k) ** 3
    camera.position.lerpVectors(position, DEFAULT_CAMERA_POS, eased)
    controls.target.lerpVectors(target, DEFAULT_TARGET, eased)
    camera.lookAt(controls.target)
    if (k < 1) return
    comingBack = null
    controls.enabled = true
    onTurned(false)
  }

  function show(state: WheelState, phase: RouletteRound['phase'], seconds: number): void {
    const { rotor, ball, win, rimBulbs, tableBulbs } = wheel
    const { thw, labels, restPocket } = state
    rotor.rotation.y = thw - labels * POCKET_ANGLE
    ball.visible = state.ball !== null
    if (state.ball) {
      const { th, r, h } = state.ball
      const ground = r > BALL_SLOPE_R ? bowlHeight(r) : 0
      // With y pointing up, counterclockwise seen from above means a negative z.
      ball.position.set(r * Math.cos(th), ground + BALL_RADIUS + h, -r * Math.sin(th))
    }
    win.visible = isWinShown(state, phase)
    // The rotor's angle has labels subtracted; adding them here cancels that, and the two angles
    // together give thw plus restPocket pockets.
    win.rotation.y = ((restPocket ?? 0) + labels) * POCKET_ANGLE
    win.material.opacity = 0.25 + 0.3 * (0.5 + 0.5 * Math.sin(9 * seconds))
    animateBulbs(rimBulbs, phase, seconds, 0)
    animateBulbs(tableBulbs, phase, seconds, 3)
  }

  const frames = createFrameLoop((_, time) => {
    moveCamera(time)
    const { table, offset } = read()
    if (!surface.prepare(scene, camera)) return
    const seconds = (time - openedAt) / 1000
    // A spin's start is on the server's clock, hence the offset. The newest number in the history
    // places the ball while no spin is held.
    const state = wheelStateAt(replay(table), wallTime() + offset, table.history[0] ?? null, seconds)
    show(state, table.phase, seconds)
    surface.draw(scene, camera)
  })
  frames.start()

  return {
    /** Brings the camera back to where everybody sees the ball. */
    returnCamera(): void {
      // The controls stay off until the move ends, so a drag can't pull against it.
      controls.enabled = false
      // The vectors are cloned because moveCamera changes the originals in place.
      comingBack = {
        startedAt: frameTime(),
        position: camera.position.clone(),
        target: controls.target.clone(),
      }
    },
    close(): void {
      // The loop stops before the scene is disposed, so no frame draws with freed resources.
      frames.stop()
      stopWatching()
      wheel.dispose()
    },
  }
}
