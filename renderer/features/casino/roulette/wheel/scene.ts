import {
  BoxGeometry,
  type BufferGeometry,
  CircleGeometry,
  Color,
  CylinderGeometry,
  DirectionalLight,
  DoubleSide,
  Fog,
  Group,
  HemisphereLight,
  InstancedMesh,
  LatheGeometry,
  type Material,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  OctahedronGeometry,
  PerspectiveCamera,
  PointLight,
  RingGeometry,
  Scene,
  SphereGeometry,
  TorusGeometry,
  Vector2,
  Vector3,
} from 'three'
import { OrbitControls } from 'three/addons/controls/OrbitControls.js'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import { graphicsProfile, resolveGraphicsQuality, useGraphicsQuality } from '#core/graphics/quality.ts'
import { createSurface } from '#core/graphics/surface.ts'
import {
  BALL_RADIUS,
  BALL_SLOPE_R,
  bowlHeight,
  DEFLECTORS,
  POCKET_ANGLE,
  POCKET_COUNT,
} from '#shared/casino/roulette-wheel.ts'
import { pocketNumbersTexture } from './numbers-texture.ts'

export const DEFAULT_CAMERA_POS = new Vector3(0, 2.75, 2.45)
export const WHEEL_FOV = 38
export const DEFAULT_TARGET = new Vector3(0, -0.02, 0)

const profile = (points: readonly (readonly [number, number])[]) => points.map(([r, y]) => new Vector2(r, y))
const ringAt = (radius: number, height: number, tube: number) =>
  new TorusGeometry(radius, tube, 8, 96).rotateX(Math.PI / 2).translate(0, height, 0)

/** The wheel on its table. Throws where there is no WebGL. */
export function buildWheelScene(canvas: HTMLCanvasElement) {
  const level = resolveGraphicsQuality(useGraphicsQuality.getState().choice)
  const { antialias, shadows } = graphicsProfile(level)
  const surface = createSurface({
    canvas,
    pixelRatio: () => graphicsProfile(level).pixelRatio,
    antialias,
    shadows: shadows > 0,
    exposure: 0.9,
  })
  const { keep, renderer } = surface
  const scene = new Scene()
  scene.background = new Color('#04110A')
  scene.fog = new Fog('#04110A', 5, 11)
  scene.environment = surface.roomLight()
  scene.environmentIntensity = 0.55

  const camera = new PerspectiveCamera(WHEEL_FOV, 1, 0.05, 40)
  camera.position.copy(DEFAULT_CAMERA_POS)
  const controls = new OrbitControls(camera, canvas)
  controls.target.copy(DEFAULT_TARGET)
  controls.enableDamping = true
  controls.dampingFactor = 0.08
  controls.enablePan = false
  controls.minDistance = 1.25
  controls.maxDistance = 4.6
  controls.minPolarAngle = 0.08
  controls.maxPolarAngle = 1.36
  controls.rotateSpeed = 0.7
  controls.update()

  const key = new DirectionalLight('#FFF0D6', 1.9)
  key.position.set(-1.6, 4.2, 1.8)
  key.castShadow = shadows > 0
  key.shadow.mapSize.set(shadows || 1, shadows || 1)
  Object.assign(key.shadow.camera, { left: -2, right: 2, top: 2, bottom: -2, near: 1, far: 9 })
  key.shadow.bias = -0.0004
  key.shadow.radius = 4
  keep(key)
  const lamp = new PointLight('#FFC874', 4, 5, 2)
  lamp.position.y = 1.4
  scene.add(new HemisphereLight('#FFF3DD', '#0B2A18', 0.35), key, lamp)

  const gold = keep(new MeshStandardMaterial({ color: '#e0ac4a', metalness: 1, roughness: 0.22 }))
  const wood = keep(new MeshStandardMaterial({ color: '#6b3416', roughness: 0.42, side: DoubleSide }))
  const darkWood = keep(new MeshStandardMaterial({ color: '#4a2310', roughness: 0.35 }))
  const felt = keep(new MeshStandardMaterial({ color: '#0d5a38', roughness: 0.95 }))

  function add(
    parent: Scene | Group,
    geometry: BufferGeometry,
    material: Material,
    shadow: 'casts' | 'takes' | 'both',
  ) {
    const mesh = new Mesh(keep(geometry), material)
    mesh.castShadow = shadow !== 'takes'
    mesh.receiveShadow = shadow !== 'casts'
    parent.add(mesh)
    return mesh
  }
  /** Many alike in one call, each placed by `place`. */
  function addMany(
    parent: Scene | Group,
    geometry: BufferGeometry,
    material: Material,
    count: number,
    place: (matrix: Matrix4, at: number) => void,
  ) {
    const mesh = keep(new InstancedMesh(keep(geometry), material, count))
    const matrix = new Matrix4()
    for (let at = 0; at < count; at++) {
      place(matrix.identity(), at)
      mesh.setMatrixAt(at, matrix)
    }
    parent.add(mesh)
    return mesh
  }

  add(scene, new CircleGeometry(9, 48).rotateX(-Math.PI / 2).translate(0, -0.2, 0), felt, 'takes')
  const slope = Array.from({ length: 40 }, (_, at) => BALL_SLOPE_R + (0.38 * at) / 39)
  const bowl = [[0.62, -0.12], [0.62, 0], ...slope.map((r) => [r, bowlHeight(r)] as const)] as const
  add(scene, new LatheGeometry(profile(bowl), 160), wood, 'takes')
  // From the outside in, so that its faces look outward.
  const rim = [
    [1.43, -0.2],
    [1.43, 0.1],
    [1.38, 0.26],
    [1.34, 0.29],
    [1, 0.29],
    [1, bowlHeight(1)],
  ] as const
  add(scene, new LatheGeometry(profile(rim), 160), darkWood, 'both')
  const rings = [
    ringAt(1, 0.29, 0.012),
    ringAt(1.36, 0.276, 0.013),
    ringAt(1.43, 0.1, 0.01),
    ringAt(1.78, -0.195, 0.01),
  ]
  add(scene, mergeGeometries(rings), gold, 'takes')
  const studs = new OctahedronGeometry(0.045).scale(1.3, 0.75, 0.6)
  addMany(scene, studs, gold, DEFLECTORS.length, (matrix, at) => {
    const { x, y, r } = DEFLECTORS[at]
    matrix.makeRotationY(Math.atan2(y, x)).setPosition(x, bowlHeight(r) + 0.028, -y)
  }).castShadow = true

  const rotor = new Group()
  scene.add(rotor)
  const map = keep(pocketNumbersTexture(renderer.capabilities.getMaxAnisotropy()))
  const numbers = keep(new MeshStandardMaterial({ map, roughness: 0.45 }))
  add(rotor, new CircleGeometry(0.625, 128).rotateX(-Math.PI / 2).translate(0, 0.001, 0), numbers, 'takes')
  addMany(rotor, new BoxGeometry(0.12, 0.032, 0.008), gold, POCKET_COUNT, (matrix, at) => {
    const angle = (at + 0.5) * POCKET_ANGLE
    matrix.makeRotationY(angle).setPosition(0.56 * Math.cos(angle), 0.016, -0.56 * Math.sin(angle))
  })
  const turret = [
    [0, 0.22],
    [0.015, 0.215],
    [0.03, 0.18],
    [0.09, 0.11],
    [0.2, 0.07],
    [0.34, 0.045],
    [0.5, 0],
  ] as const
  add(rotor, new LatheGeometry(profile(turret), 64), wood, 'both')
  const bar = () => new CylinderGeometry(0.009, 0.009, 0.38, 12).rotateZ(Math.PI / 2)
  const tip = (x: number, z: number) => new SphereGeometry(0.018, 16, 12).translate(x, 0.105, z)
  const fittings = [
    new SphereGeometry(0.034, 24, 16).translate(0, 0.24, 0),
    bar().translate(0, 0.105, 0),
    bar()
      .rotateY(Math.PI / 2)
      .translate(0, 0.105, 0),
    ...[tip(0.19, 0), tip(-0.19, 0), tip(0, 0.19), tip(0, -0.19)],
    ringAt(0.5, 0.006, 0.006),
  ]
  add(rotor, mergeGeometries(fittings), gold, 'casts')

  const light = new MeshBasicMaterial({ color: '#FFE36B', transparent: true, opacity: 0, depthWrite: false })
  const sector = new RingGeometry(0.5, 0.62, 12, 1, -POCKET_ANGLE / 2, POCKET_ANGLE)
  const win = new Mesh(keep(sector.rotateX(-Math.PI / 2).translate(0, 0.004, 0)), keep(light))
  rotor.add(win)

  const ivory = keep(new MeshPhysicalMaterial({ color: '#fbfaf5', roughness: 0.15, clearcoat: 1 }))
  const ball = add(scene, new SphereGeometry(BALL_RADIUS, 32, 24), ivory, 'casts')
  ball.visible = false

  const glass = keep(new MeshBasicMaterial())
  const bulbs = (count: number, radius: number, height: number, size: number) =>
    addMany(scene, new SphereGeometry(size, 12, 8), glass, count, (matrix, at) => {
      const angle = (2 * Math.PI * at) / count
      matrix.setPosition(radius * Math.cos(angle), height, -radius * Math.sin(angle))
    })

  return {
    surface,
    scene,
    camera,
    controls,
    rotor,
    ball,
    win,
    rimBulbs: bulbs(40, 1.17, 0.305, 0.02),
    tableBulbs: bulbs(56, 1.78, -0.18, 0.03),
    dispose(): void {
      controls.dispose()
      surface.dispose()
    },
  }
}
