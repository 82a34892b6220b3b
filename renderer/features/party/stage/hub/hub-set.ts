// The stage under its night sky: everything of the hub but the players.
import {
  AdditiveBlending,
  CircleGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  DirectionalLight,
  Fog,
  HemisphereLight,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  Object3D,
  PlaneGeometry,
  type Scene,
  SphereGeometry,
  SpotLight,
  Sprite,
  SpriteMaterial,
  TorusGeometry,
} from 'three'
import { between } from '../../core/motion.ts'
import { glowTexture } from '../../core/textures.ts'
import { HUB_COLORS, signTexture, skyTexture, stageTexture } from './hub-textures.ts'

/** Moves a part of the set; `time` is the scene's age in seconds. */
type Animation = (time: number, dt: number) => void

const ARCH = { width: 7.4, height: 6.2, foot: 0.2, bulbs: 46, stepsPerSecond: 8 }
const BULB_ON = new Color('#fff1c2')
const BULB_OFF = new Color('#7a4a12')
const BALLOONS = { count: 16, ceiling: 14, restart: -3 }
/** The sway was tuned at this many frames a second. */
const SWAY_RATE = 60

export function buildHubSet(scene: Scene): Animation {
  scene.background = skyTexture()
  scene.fog = new Fog('#4a1d78', 18, 45)
  const animations = [addLights(scene), addStage(scene), addArch(scene), addBalloons(scene)]
  addSign(scene)
  return (time, dt) => {
    for (const animate of animations) animate(time, dt)
  }
}

function addLights(scene: Scene): Animation {
  const sun = new DirectionalLight('#fff', 1.6)
  sun.position.set(3, 9, 7)
  sun.castShadow = true
  sun.shadow.mapSize.setScalar(1024)
  sun.shadow.bias = -0.0005
  Object.assign(sun.shadow.camera, { left: -9, right: 9, top: 9, bottom: -9, near: 1, far: 30 })
  scene.add(new HemisphereLight('#ffe0f0', '#2a1050', 0.9), sun)

  const spots = ['#ff4fd8', '#3dd6ff'].map((color, at) => {
    const spot = new SpotLight(color, 60, 30, 0.45, 0.6, 1.4)
    spot.position.set(at ? 6 : -6, 9, 4)
    scene.add(spot, spot.target)
    return spot
  })
  return (time) =>
    spots.forEach(({ target }, at) =>
      target.position.set(4 * Math.sin(0.7 * time + 2 * at), 0, 2 * Math.cos(0.5 * time + at)),
    )
}

function addStage(scene: Scene): Animation {
  // The room's light would bleach the wedges and turn the night's floor grey.
  scene.environmentIntensity = 0.22
  const stage = new Mesh(new CylinderGeometry(6.2, 6.5, 0.5, 96), [
    new MeshStandardMaterial({ color: '#3a1670', roughness: 0.8 }),
    new MeshStandardMaterial({ map: stageTexture(), color: '#c4c4c4', roughness: 0.75 }),
    new MeshStandardMaterial({ color: '#1c0a3a' }),
  ])
  stage.position.y = -0.25
  const rim = new Mesh(new TorusGeometry(6.35, 0.08, 10, 128), new MeshBasicMaterial({ toneMapped: false }))
  rim.rotation.x = Math.PI / 2
  rim.position.y = -0.1
  const floor = new Mesh(new CircleGeometry(40, 48), new MeshLambertMaterial({ color: '#3d1862' }))
  floor.rotation.x = -Math.PI / 2
  floor.position.y = -0.5
  stage.receiveShadow = floor.receiveShadow = true
  scene.add(stage, rim, floor)
  return (time) => rim.material.color.setHSL((time * 0.08) % 1, 0.9, 0.6)
}

function addArch(scene: Scene): Animation {
  const bulbs = new InstancedMesh(
    new SphereGeometry(0.13, 12, 8),
    new MeshBasicMaterial({ toneMapped: false }),
    ARCH.bulbs,
  )
  const place = new Matrix4()
  for (let at = 0; at < ARCH.bulbs; at++) {
    const angle = (at / (ARCH.bulbs - 1)) * Math.PI
    bulbs.setMatrixAt(
      at,
      place.setPosition(Math.cos(angle) * ARCH.width, ARCH.foot + Math.sin(angle) * ARCH.height, -5.6),
    )
    bulbs.setColorAt(at, BULB_ON)
  }
  const frame = new Mesh(
    new TorusGeometry(ARCH.width, 0.22, 12, 96, Math.PI),
    new MeshStandardMaterial({ color: '#ffc83a', metalness: 0.85, roughness: 0.3 }),
  )
  frame.scale.y = ARCH.height / ARCH.width
  frame.position.set(0, ARCH.foot, -5.85)
  scene.add(bulbs, frame)

  let shownStep = -1
  return (time) => {
    const step = Math.floor(time * ARCH.stepsPerSecond)
    if (step === shownStep) return
    shownStep = step
    for (let at = 0; at < ARCH.bulbs; at++) bulbs.setColorAt(at, (at + step) % 3 ? BULB_OFF : BULB_ON)
    bulbs.instanceColor!.needsUpdate = true
  }
}

function addSign(scene: Scene): void {
  const sign = new Mesh(
    new PlaneGeometry(7, 2.2),
    new MeshBasicMaterial({ map: signTexture(), transparent: true, toneMapped: false, fog: false }),
  )
  sign.name = 'sign'
  sign.position.set(0, 4.3, -5.7)
  const glow = new Sprite(
    new SpriteMaterial({
      map: glowTexture(),
      color: '#ff5fc8',
      opacity: 0.35,
      blending: AdditiveBlending,
      depthWrite: false,
    }),
  )
  glow.scale.set(14, 6, 1)
  glow.position.set(0, 4.3, -6)
  scene.add(glow, sign)
}

function addBalloons(scene: Scene): Animation {
  const skin = new SphereGeometry(0.42, 24, 16).scale(1, 1.18, 1)
  const knot = new ConeGeometry(0.07, 0.12, 10).rotateX(Math.PI).translate(0, -0.52, 0)
  const string = new CylinderGeometry(0.008, 0.008, 1.4, 4).translate(0, -1.25, 0)
  const rubber = new MeshPhysicalMaterial({ roughness: 0.25, clearcoat: 1 })
  const colored = [skin, knot].map((shape) => new InstancedMesh(shape, rubber, BALLOONS.count))
  const strings = new InstancedMesh(
    string,
    new MeshBasicMaterial({ transparent: true, opacity: 0.5 }),
    BALLOONS.count,
  )
  const parts = [...colored, strings]
  for (const part of parts) part.frustumCulled = false
  scene.add(...parts)

  const balloons = Array.from({ length: BALLOONS.count }, (_, at) => {
    const place = new Object3D()
    place.position.set((at % 2 ? 1 : -1) * between(7.5, 12.5), between(-2, 10), between(-3, 3))
    for (const part of colored) part.setColorAt(at, new Color(HUB_COLORS[at % HUB_COLORS.length]))
    return { at, place, speed: between(0.5, 1.1), sway: between(0, 10) }
  })
  return (time, dt) => {
    for (const { at, place, speed, sway } of balloons) {
      place.position.y += speed * dt
      place.position.x += 0.004 * Math.sin(0.8 * time + sway) * SWAY_RATE * dt
      place.rotation.z = 0.12 * Math.sin(time + sway)
      if (place.position.y > BALLOONS.ceiling) place.position.y = BALLOONS.restart
      place.updateMatrix()
      for (const part of parts) part.setMatrixAt(at, place.matrix)
    }
    for (const part of parts) part.instanceMatrix.needsUpdate = true
  }
}
