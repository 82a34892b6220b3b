import {
  AdditiveBlending,
  BoxGeometry,
  CircleGeometry,
  ClampToEdgeWrapping,
  Color,
  CylinderGeometry,
  DirectionalLight,
  DoubleSide,
  HemisphereLight,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  type Scene,
  SphereGeometry,
  SpotLight,
  Sprite,
  SpriteMaterial,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { damp, smoothstep01 } from '../../core/motion.ts'
import { glowTexture } from '../../core/textures.ts'
import {
  addShaded,
  fillDisc,
  foldedCloth,
  plankTexture,
  rugTexture,
  woodTexture,
} from '../../core/scenery.ts'

const SIDES = [-1, 1]
const CURTAIN = { width: 3.4, height: 3.9, edge: 3.2, z: 1.36 }
/** Where the closed halves overlap, one hangs before the other. */
const OVERLAP_GAP = 0.04
const VALANCE_Y = 3.45

function addRoom(scene: Scene): void {
  const wallpaper = canvasTexture(
    128,
    128,
    (pen) => {
      pen.fillStyle = '#4b2a6b'
      pen.fillRect(0, 0, 128, 128)
      pen.fillStyle = '#59357d'
      pen.fillRect(0, 0, 64, 128)
      fillDisc(pen, '#c99a5e', 32, 32, 4)
      fillDisc(pen, '#c99a5e', 96, 96, 4)
    },
    [22, 10],
  )
  addShaded(
    scene,
    new PlaneGeometry(20, 9),
    new MeshStandardMaterial({ map: wallpaper, roughness: 0.9 }),
    0,
    4.5,
    -0.62,
  )
  const planks = new MeshStandardMaterial({ map: plankTexture([6, 4]), roughness: 0.6 })
  addShaded(scene, new PlaneGeometry(20, 12).rotateX(-Math.PI / 2), planks, 0, -0.02, 3)
  const wool = rugTexture([
    ['#4d2490', 1],
    ['#e0b45a', 0.95],
    ['#6c38bd', 0.92],
  ])
  const rug = new CircleGeometry(1, 64).rotateX(-Math.PI / 2).scale(3.3, 1, 1.15)
  addShaded(scene, rug, new MeshStandardMaterial({ map: wool, roughness: 1 }), 0, -0.008, 1.35)

  const glow = new Sprite(
    new SpriteMaterial({
      map: glowTexture(),
      color: 0xffb070,
      opacity: 0.25,
      blending: AdditiveBlending,
      depthWrite: false,
    }),
  )
  glow.position.set(0, 1.5, -0.5)
  glow.scale.set(9, 5, 1)
  scene.add(glow)
}

function addBookcase(scene: Scene): void {
  const wood = new MeshStandardMaterial({ map: woodTexture('#a8693a'), roughness: 0.55 })
  const board = (width: number, height: number, depth: number, x: number, y: number) =>
    (addShaded(scene, new BoxGeometry(width, height, depth), wood, x, y, 0.05).castShadow = true)
  const back = new MeshStandardMaterial({ map: wood.map, color: 0x6e5a55, roughness: 0.8 })
  addShaded(scene, new BoxGeometry(4.6, 2.5, 0.06), back, 0, 1.34, -0.38)
  for (const y of [0.12, 1.32, 2.56]) board(4.7, 0.16, 0.9, 0, y)
  for (const x of [-1.12, 0, 1.12]) board(0.07, 2.4, 0.8, x, 1.34)
  for (const side of SIDES) {
    board(0.12, 2.62, 0.92, 2.3 * side, 1.34)
    board(0.3, 0.08, 0.7, 2.05 * side, 0.02)
  }
}

function addFrame(scene: Scene): void {
  const scallops = canvasTexture(
    128,
    128,
    (pen) => {
      fillDisc(pen, '#ffc83a', 64, 56, 70)
      fillDisc(pen, '#a5122f', 64, 48, 67)
      pen.fillRect(0, 0, 128, 72)
      pen.fillStyle = '#ffc83a'
      pen.fillRect(0, 22, 128, 6)
    },
    [10, 1],
  )
  // Else its upper edge shows as a line below the lower one.
  scallops.wrapT = ClampToEdgeWrapping
  const cloth = new MeshStandardMaterial({ map: scallops, alphaTest: 0.5, roughness: 0.8 })
  addShaded(scene, new PlaneGeometry(6.4, 0.7), cloth, 0, VALANCE_Y - 0.1, CURTAIN.z + 0.16)
  const gold = new MeshStandardMaterial({ color: 0xffc83a, metalness: 0.85, roughness: 0.3 })
  const z = CURTAIN.z + 0.2
  addShaded(
    scene,
    new CylinderGeometry(0.07, 0.07, 6.4, 20).rotateZ(Math.PI / 2),
    gold,
    0,
    VALANCE_Y + 0.25,
    z,
  )
  for (const side of SIDES) {
    addShaded(scene, new CylinderGeometry(0.11, 0.13, 3.7, 24), gold, 3.2 * side, 1.83, z)
    addShaded(scene, new SphereGeometry(0.17, 20, 14), gold, 3.2 * side, 3.75, z)
  }
}

/** The stage around the shelf, with the curtain and the light that follows it. */
export function buildTheatre(scene: Scene, shadows: boolean) {
  scene.background = new Color(0x1a0f24)
  scene.environmentIntensity = 0.45
  addRoom(scene)
  addBookcase(scene)
  addFrame(scene)

  const key = new DirectionalLight(0xfff1dd, 1.3)
  key.position.set(2, 3.6, 7)
  key.castShadow = shadows
  key.shadow.mapSize.set(1024, 1024)
  key.shadow.normalBias = 0.03
  key.shadow.radius = 3
  Object.assign(key.shadow.camera, { left: -4, right: 4, top: 4, bottom: -2 })
  const spot = new SpotLight(0xffe6c0, 10, 0, 0.6, 0.6)
  spot.position.set(0, 6.5, 4.5)
  spot.target.position.set(0, 1.2, 0)
  scene.add(new HemisphereLight(0xffeedd, 0x3a2040, 0.6), key, spot, spot.target)

  const velvet = new MeshPhysicalMaterial({
    color: 0x8c0c24,
    vertexColors: true,
    roughness: 0.8,
    sheen: 0.4,
    sheenColor: 0xd8384f,
    sheenRoughness: 0.5,
    side: DoubleSide,
  })
  const folds = foldedCloth(
    CURTAIN.width,
    CURTAIN.height,
    140,
    (x) => Math.sin((x + 1.7) * 9) * 0.07 + Math.sin((x + 1.7) * 23) * 0.015,
  )
  const halves = SIDES.map(() => addShaded(scene, folds, velvet, 0, CURTAIN.height / 2 - 0.1, CURTAIN.z))
  let openness = 0

  const curtain = {
    open: false,
    /** Set to 1; it dies down by itself. */
    shake: 0,
    update(dt: number, time: number): void {
      openness = damp(openness, curtain.open ? 1 : 0, 4.2, dt)
      const shake = (curtain.shake = Math.max(0, curtain.shake - 1.1 * dt))
      const eased = smoothstep01(openness)
      spot.intensity = 10 + 34 * eased
      halves.forEach((half, index) => {
        half.scale.x = 1 - 0.86 * eased
        half.position.x = SIDES[index] * (CURTAIN.edge - (CURTAIN.width / 2) * half.scale.x)
        half.position.z = CURTAIN.z + Math.sin(31 * time + 2 * index) * 0.05 * shake + index * OVERLAP_GAP
        half.rotation.z = Math.sin(26 * time + index) * 0.03 * shake
      })
    },
  }
  return curtain
}
