import {
  CylinderGeometry,
  DirectionalLight,
  Group,
  HemisphereLight,
  Mesh,
  MeshStandardMaterial,
  PerspectiveCamera,
  Scene,
} from 'three'
import { createFrameLoop } from '#core/graphics/frames.ts'
import { createSurface, watchSize } from '#core/graphics/surface.ts'
import type { RobotLook } from '#shared/party/robots.ts'
import { disposeScene } from '../../core/dispose.ts'
import { damp } from '../../core/motion.ts'
import { ROBOT_PIVOT_Y, tuckPivot } from '../motion.ts'
import { Robot } from '../robot.ts'

export type PreviewPose = 'standing' | 'dancing' | 'jumping' | 'rolling'

const TURN = Math.PI * 2
const TURN_PER_PIXEL = 0.012

function buildStudio(): Scene {
  const key = new DirectionalLight(0xffffff, 1.6)
  key.position.set(3, 5, 4)
  const rim = new DirectionalLight(0xff7ac0, 1.2)
  rim.position.set(-4, 3, -3)
  const pedestal = new Mesh(
    new CylinderGeometry(0.95, 1.05, 0.12, 48),
    new MeshStandardMaterial({
      color: 0x2a1650,
      roughness: 0.4,
      metalness: 0.3,
      emissive: 0x2a0d55,
      emissiveIntensity: 0.5,
    }),
  )
  pedestal.position.y = -0.06
  return new Scene().add(new HemisphereLight(0xffffff, 0x4a2a6a, 1.1), key, rim, pedestal)
}

/** How high the robot is, how fast it rises, and how far it has flipped forward. */
interface Leap {
  height: number
  speed: number
  flip: number
}

function advanceLeap(leap: Leap, pose: PreviewPose, dt: number): void {
  if (pose !== 'jumping') {
    leap.height = damp(leap.height, 0, 10, dt)
    leap.speed = 0
    leap.flip = pose === 'rolling' ? (leap.flip + 12 * dt) % TURN : 0
    return
  }
  if (leap.height <= 0 && leap.speed <= 0) leap.speed = 6.5
  leap.speed -= 16 * dt
  leap.height = Math.max(0, leap.height + leap.speed * dt)
  if (leap.height === 0) leap.flip = 0
  else if (leap.speed < 1.5 && leap.height > 0.6) leap.flip = Math.min(TURN, leap.flip + 14 * dt)
}

/** A robot on a turntable, drawn into `host`. Throws where there is no WebGL. */
export function openPreview(host: HTMLElement) {
  const surface = createSurface({ pixelRatio: () => Math.min(window.devicePixelRatio, 2), transparent: true })
  const { canvas } = surface
  const camera = new PerspectiveCamera(34, 1, 0.1, 50)
  camera.position.set(0, 1.3, 5.4)
  camera.lookAt(0, 0.92, 0)
  const pivot = new Group()
  const turntable = new Group().add(pivot)
  const scene = buildStudio().add(turntable)
  scene.environment = surface.roomLight()
  // At full strength it bleaches the body, which then looks nothing like its swatch.
  scene.environmentIntensity = 0.35
  host.append(canvas)
  const stopWatching = watchSize(host, (width, height) => surface.resize(width, height, camera))

  const leap: Leap = { height: 0, speed: 0, flip: 0 }
  const replaced: Robot[] = []
  let robot: Robot | undefined
  let pose: PreviewPose = 'standing'
  let time = 0
  let spin = 0
  let draggedX: number | null = null

  canvas.addEventListener('pointerdown', ({ pointerId, clientX }) => {
    canvas.setPointerCapture(pointerId)
    draggedX = clientX
    spin = 0
  })
  canvas.addEventListener('pointermove', ({ clientX }) => {
    if (draggedX === null) return
    spin = (clientX - draggedX) * TURN_PER_PIXEL
    turntable.rotation.y += spin
    draggedX = clientX
  })
  canvas.addEventListener('lostpointercapture', () => (draggedX = null))

  const frames = createFrameLoop((dt) => {
    time += dt
    if (draggedX === null) {
      turntable.rotation.y += spin
      spin = damp(spin, 0, 3, dt)
    }
    advanceLeap(leap, pose, dt)
    const tuck = pose === 'rolling' || (leap.flip > 0 && leap.flip < TURN) ? 1 : 0
    turntable.position.y = leap.height
    pivot.rotation.x = leap.flip
    tuckPivot(pivot, tuck)
    robot?.setExpr(pose === 'dancing' ? 'happy' : 'idle')
    robot?.animate(dt, {
      speed: pose === 'rolling' ? 0.6 : 0,
      air: pose === 'jumping' && leap.height > 0.05,
      dance: pose === 'dancing',
      wave: pose === 'standing' && time % 6 < 1.2,
      tuck,
    })
    if (surface.prepare(scene, camera)) surface.draw(scene, camera)
    // Only now: freed before the new robot has been drawn, they would take their shaders along at every click.
    while (replaced.length) replaced.pop()!.dispose()
  })
  frames.start()

  return {
    setPose: (next: PreviewPose) => void (pose = next),
    setLook({ draw, drawOn, ...options }: RobotLook): void {
      if (robot) replaced.push(robot)
      robot = new Robot({ ...options, color: 0 })
      if (drawOn) robot.setDrawing(draw)
      robot.root.position.y = -ROBOT_PIVOT_Y
      pivot.clear().add(robot.root)
    },
    close(): void {
      frames.stop()
      stopWatching()
      for (const each of [...replaced, robot]) each?.dispose()
      disposeScene(scene)
      surface.dispose()
    },
  }
}
