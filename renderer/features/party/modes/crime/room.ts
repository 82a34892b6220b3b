import {
  AdditiveBlending,
  BoxGeometry,
  CircleGeometry,
  Color,
  CylinderGeometry,
  DirectionalLight,
  DoubleSide,
  HemisphereLight,
  type Material,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  PointLight,
  type Scene,
  SphereGeometry,
  Sprite,
  SpriteMaterial,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { canvasTexture, type Paint, withStops } from '#core/graphics/textures.ts'
import { between } from '../../core/motion.ts'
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
const WALL_Z = -2.6
const WALL_X = 5.6
const LAMP = { x: -2.05, y: 2.05, z: -1.95 }

const matte = (color: number) => new MeshStandardMaterial({ color, roughness: 0.8 })

function addShell(scene: Scene): void {
  const wallpaper = canvasTexture(
    128,
    128,
    (pen) => {
      pen.fillStyle = '#17666c'
      pen.fillRect(0, 0, 128, 128)
      pen.strokeStyle = 'rgba(255,255,255,.09)'
      pen.lineWidth = 3
      pen.beginPath()
      for (const [x, y] of [
        [64, 0],
        [128, 64],
        [64, 128],
        [0, 64],
        [64, 0],
      ])
        pen.lineTo(x, y)
      pen.stroke()
      fillDisc(pen, '#d9bb5c', 64, 64, 4)
    },
    [20, 9],
  )
  const paper = new MeshStandardMaterial({ map: wallpaper, roughness: 0.9 })
  const wall = new PlaneGeometry(16, 7)
  const skirting = new BoxGeometry(16, 0.24, 0.08)
  const paint = matte(0xf3ece0)
  addShaded(scene, wall, paper, 0, 3.5, WALL_Z)
  addShaded(scene, skirting, paint, 0, 0.12, WALL_Z)
  for (const side of SIDES) {
    addShaded(scene, wall, paper, WALL_X * side, 3.5, WALL_Z + 8).rotation.y = (-side * Math.PI) / 2
    addShaded(scene, skirting, paint, WALL_X * side, 0.12, WALL_Z + 8).rotation.y = Math.PI / 2
  }
  const planks = new MeshStandardMaterial({ map: plankTexture([4, 4]), roughness: 0.6 })
  addShaded(scene, new PlaneGeometry(16, 14).rotateX(-Math.PI / 2), planks, 0, 0, WALL_Z + 7)
  const wool = rugTexture([
    ['#b5323f', 1],
    ['#e9b544', 0.84],
    ['#2f63b5', 0.7],
    ['#eadbbb', 0.52],
    ['#b5323f', 0.3],
  ])
  const rug = new CircleGeometry(1, 64).rotateX(-Math.PI / 2).scale(2.6, 1, 1.6)
  addShaded(scene, rug, new MeshStandardMaterial({ map: wool, roughness: 1 }), 0, 0.008, 0.45)
}

const paintNight: Paint = (pen) => {
  pen.fillStyle = withStops(pen.createLinearGradient(0, 0, 0, 256), [
    [0, '#0c1240'],
    [1, '#33358a'],
  ])
  pen.fillRect(0, 0, 256, 256)
  for (let star = 0; star < 46; star++)
    fillDisc(pen, '#fff', between(0, 256), between(0, 256), between(0.6, 1.8))
  fillDisc(pen, '#fff4c9', 186, 66, 28)
}

const paintSun: Paint = (pen) => {
  pen.fillStyle = '#ff9d6b'
  pen.fillRect(0, 0, 128, 96)
  fillDisc(pen, '#ffc46b', 64, 48, 36)
  fillDisc(pen, '#ffe866', 64, 48, 24)
}

const paintHills: Paint = (pen) => {
  pen.fillStyle = '#a5dcff'
  pen.fillRect(0, 0, 128, 96)
  fillDisc(pen, '#5cc46a', 30, 110, 64)
  fillDisc(pen, '#2f9a4e', 104, 122, 66)
}

function addWallHangings(scene: Scene): void {
  const [x, y] = [-0.45, 2.5]
  const frame = matte(0xf3ece0)
  addShaded(scene, new BoxGeometry(1.66, 1.76, 0.08), frame, x, y, WALL_Z + 0.04)
  addShaded(
    scene,
    new PlaneGeometry(1.5, 1.6),
    new MeshBasicMaterial({ map: canvasTexture(256, 256, paintNight) }),
    x,
    y,
    WALL_Z + 0.085,
  )
  addShaded(scene, new BoxGeometry(0.05, 1.6, 0.04), frame, x, y, WALL_Z + 0.1)
  addShaded(scene, new BoxGeometry(1.5, 0.05, 0.04), frame, x, y, WALL_Z + 0.1)
  const drape = foldedCloth(0.46, 2.2, 30, (across) => Math.sin(across * 42) * 0.04)
  const cloth = new MeshStandardMaterial({
    color: 0xb5243a,
    vertexColors: true,
    roughness: 0.85,
    side: DoubleSide,
  })
  for (const side of SIDES) addShaded(scene, drape, cloth, x + 0.9 * side, y - 0.08, WALL_Z + 0.18)

  const pictureFrame = matte(0x4a2a18)
  for (const [paint, across, up] of [
    [paintSun, 4.65, 2.75],
    [paintHills, 4.75, 1.85],
  ] as const) {
    addShaded(scene, new BoxGeometry(0.8, 0.64, 0.06), pictureFrame, across, up, WALL_Z + 0.03)
    const canvas = new MeshStandardMaterial({ map: canvasTexture(128, 96, paint), roughness: 0.8 })
    addShaded(scene, new PlaneGeometry(0.68, 0.52), canvas, across, up, WALL_Z + 0.065)
  }
}

function addFurniture(scene: Scene, shadows: boolean): void {
  const map = woodTexture('#b57843')
  const wood = new MeshPhysicalMaterial({ map, roughness: 0.45, clearcoat: 0.5, clearcoatRoughness: 0.3 })
  const dark = new MeshStandardMaterial({ map, color: 0x7a625a, roughness: 0.6 })
  /** `top` is the height of its upper face. */
  function block(
    material: Material,
    [width, height, depth]: number[],
    x: number,
    top: number,
    z: number,
  ): void {
    const shape = new RoundedBoxGeometry(width, height, depth, 2, 0.025)
    addShaded(scene, shape, material, x, top - height / 2, z).castShadow = shadows
  }

  // The bookcase.
  for (const top of [0.58, 1.48, 2.38, 3.28]) block(wood, [2.05, 0.09, 0.8], -3.475, top, -2.1)
  for (const side of SIDES) block(wood, [0.1, 3.3, 0.84], -3.475 + 1.03 * side, 3.3, -2.1)
  block(dark, [1.98, 0.5, 0.74], -3.475, 0.5, -2.1)

  // The wall shelf, and the sideboard under it.
  block(wood, [3.2, 0.09, 0.7], 2.4, 2.33, -2.25)
  for (const side of SIDES) block(dark, [0.08, 0.3, 0.42], 2.4 + 1.56 * side, 2.25, -2.38)
  block(wood, [3.3, 0.12, 1], 2.4, 0.98, -1.8)
  block(dark, [3.1, 0.42, 0.88], 2.4, 0.87, -1.8)
  for (const x of [1.38, 2.4, 3.42]) block(wood, [0.92, 0.28, 0.06], x, 0.8, -1.35)

  // The coffee table, and the legs of both.
  block(wood, [2.2, 0.1, 1], 0, 0.62, 0.15)
  for (const side of SIDES)
    for (const end of SIDES) {
      block(dark, [0.11, 0.47, 0.11], 2.4 + 1.42 * side, 0.47, -1.8 + 0.34 * end)
      block(dark, [0.11, 0.53, 0.11], 0.95 * side, 0.53, 0.15 + 0.36 * end)
    }
}

function addLampAndPlant(scene: Scene): void {
  const iron = matte(0x23202a)
  addShaded(scene, new CylinderGeometry(0.2, 0.25, 0.06, 24), iron, LAMP.x, 0.03, LAMP.z)
  addShaded(scene, new CylinderGeometry(0.025, 0.025, LAMP.y, 10), iron, LAMP.x, LAMP.y / 2, LAMP.z)
  const shade = new MeshBasicMaterial({ color: 0xffdc9a, side: DoubleSide })
  addShaded(scene, new CylinderGeometry(0.19, 0.32, 0.42, 28, 1, true), shade, LAMP.x, LAMP.y, LAMP.z)
  const glow = new Sprite(
    new SpriteMaterial({
      map: glowTexture(),
      color: 0xffc070,
      opacity: 0.4,
      blending: AdditiveBlending,
      depthWrite: false,
    }),
  )
  glow.position.set(LAMP.x, LAMP.y, LAMP.z + 0.45)
  glow.scale.setScalar(1.8)
  scene.add(glow)

  const [x, z] = [4.6, 0.2]
  addShaded(scene, new CylinderGeometry(0.36, 0.26, 0.6, 24), matte(0xc4673a), x, 0.3, z)
  const leaf = new SphereGeometry(0.55, 14, 10).scale(0.28, 1, 0.08).translate(0, 0.5, 0)
  const greens = [matte(0x2f9a4e), matte(0x24803f)]
  for (let index = 0; index < 9; index++)
    addShaded(scene, leaf, greens[index % 2], x, 0.55, z)
      .rotateY(index * 2.4)
      .rotateX(0.15 + 0.06 * index)
}

/** Gives the dimmer: 1 is full light. */
export function buildCrimeRoom(scene: Scene, shadows: boolean): (level: number) => void {
  scene.background = new Color(0x0d0b18)
  addShell(scene)
  addWallHangings(scene)
  addFurniture(scene, shadows)
  addLampAndPlant(scene)

  const sky = new HemisphereLight(0xfff2e0, 0x40304a)
  const key = new DirectionalLight(0xfff4e4)
  key.position.set(4, 7, 6)
  key.castShadow = shadows
  key.shadow.mapSize.set(1024, 1024)
  key.shadow.normalBias = 0.04
  key.shadow.radius = 2
  Object.assign(key.shadow.camera, { left: -6.5, right: 6.5, top: 6.5, bottom: -4 })
  const lamp = new PointLight(0xffc98a, 9, 9, 1.6)
  lamp.position.set(LAMP.x, LAMP.y, LAMP.z + 0.7)
  scene.add(sky, key, lamp)

  return (level) => {
    key.intensity = 1.2 * level
    sky.intensity = 0.15 + 0.5 * level
    lamp.intensity = 3 + 8 * level
    // The surroundings light everything, too: left alone, the room would never get dark.
    scene.environmentIntensity = 0.38 * level
  }
}
