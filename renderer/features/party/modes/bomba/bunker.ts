import {
  BoxGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  DoubleSide,
  Fog,
  Group,
  HemisphereLight,
  MeshBasicMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  PointLight,
  type Scene,
  SphereGeometry,
  SpotLight,
  TorusGeometry,
} from 'three'
import { canvasTexture, withStops } from '#core/graphics/textures.ts'
import { addGlow } from '../../core/effects/glow.ts'
import { between, damp } from '../../core/motion.ts'
import { addShaded, signTexture, woodTexture } from '../../core/scenery.ts'

const GLOOM = 0x0c0a0f
const BACK_Z = -5.6
const RESTING_SWING = 0.04
const CORD = 2.1

const concreteTexture = () =>
  canvasTexture(
    512,
    512,
    (pen) => {
      pen.fillStyle = '#57545a'
      pen.fillRect(0, 0, 512, 512)
      for (let stain = 0; stain < 46; stain++) {
        const radius = between(14, 70)
        const [x, y] = [between(radius, 512 - radius), between(radius, 512 - radius)]
        pen.fillStyle = withStops(pen.createRadialGradient(x, y, 0, x, y, radius), [
          [0, `rgba(18,14,12,${between(0.1, 0.35)})`],
          [1, 'rgba(18,14,12,0)'],
        ])
        pen.fillRect(0, 0, 512, 512)
      }
      pen.strokeStyle = 'rgba(0,0,0,.45)'
      pen.lineWidth = 3
      pen.strokeRect(0, 0, 512, 512)
    },
    [4, 3.5],
  )

const brickTexture = () =>
  canvasTexture(
    256,
    256,
    (pen) => {
      pen.fillStyle = '#241a1a'
      pen.fillRect(0, 0, 256, 256)
      for (let brick = 0; brick < 32; brick++) {
        const row = Math.floor(brick / 4)
        const x = (brick % 4) * 64 + (row % 2) * 32
        pen.fillStyle = `hsl(${between(4, 14)} ${between(36, 48)}% ${between(22, 31)}%)`
        // The one at the edge goes on at the other side.
        for (const left of [x, x - 256]) pen.fillRect(left + 2, row * 32 + 2, 60, 28)
      }
    },
    [8, 3],
  )

const hazardTexture = () =>
  canvasTexture(
    64,
    32,
    (pen) => {
      pen.fillStyle = '#e8b80c'
      pen.fillRect(0, 0, 64, 32)
      pen.fillStyle = '#15120e'
      pen.transform(1, 0, -1, 1, 0, 0)
      pen.fillRect(32, 0, 32, 32)
    },
    [26, 1],
  )

/** The room, with its siren and its swinging lamp. */
export class Bunker {
  /** How far the lamp swings. */
  swing = RESTING_SWING
  private readonly lamp = new Group()
  private readonly alarm = new PointLight(0xff2020, 0, 12, 1.2)
  private readonly siren = new MeshStandardMaterial({ color: 0x8a0f0f, emissive: 0xff1a1a, roughness: 0.25 })

  constructor(scene: Scene, shadows: boolean) {
    scene.background = new Color(GLOOM)
    scene.fog = new Fog(GLOOM, 9, 22)
    scene.environmentIntensity = 0.2
    // Else the room light is mirrored in the visor of whoever stands at the table, and hides the face.
    scene.environmentRotation.y = 0.7
    scene.add(new HemisphereLight(0xb8b0d8, 0x2a1c18, 0.7), this.alarm, this.lamp)
    addWalls(scene)
    addStores(scene)
    const dome = new SphereGeometry(0.2, 20, 12, 0, 2 * Math.PI, 0, Math.PI / 2).rotateX(Math.PI / 2)
    addShaded(scene, dome, this.siren, 0, 3.2, -5.55)
    this.alarm.position.set(0, 3.2, -4.9)
    this.hangLamp(shadows)
  }

  update(running: boolean, time: number, dt: number): void {
    const wail = running ? 0.5 + 0.5 * Math.sin(2.3 * time + 2 * Math.sin(0.7 * time)) : 0
    this.alarm.intensity = damp(this.alarm.intensity, 6 * wail, 6, dt)
    this.siren.emissiveIntensity = 0.3 + 1.6 * wail
    this.swing = damp(this.swing, RESTING_SWING, 0.5, dt)
    this.lamp.rotation.set(Math.cos(1.3 * time) * this.swing * 0.5, 0, Math.sin(1.6 * time) * this.swing)
  }

  private hangLamp(shadows: boolean): void {
    const { lamp } = this
    const enamel = new MeshStandardMaterial({ color: 0x2c4a3a, roughness: 0.4, side: DoubleSide })
    const lit = new MeshBasicMaterial({ color: 0xfff1cf, toneMapped: false })
    lamp.position.set(0, 4.9, -0.4)
    addShaded(lamp, new CylinderGeometry(0.012, 0.012, CORD, 6), enamel, 0, -CORD / 2, 0)
    addShaded(lamp, new ConeGeometry(0.36, 0.26, 28, 1, true), enamel, 0, -CORD - 0.1, 0)
    const bulb = addShaded(lamp, new SphereGeometry(0.075, 14, 10), lit, 0, -CORD - 0.22, 0)
    addGlow(bulb, 0xffd9a0, 0.9, 0.6)

    const light = new SpotLight(0xffdcae, 14, 9, 1.15, 0.6, 1.6)
    light.position.copy(bulb.position)
    light.target.position.y = -5
    light.castShadow = shadows
    light.shadow.mapSize.setScalar(1024)
    light.shadow.normalBias = 0.02
    lamp.add(light, light.target)
  }
}

function addWalls(scene: Scene): void {
  const matte = (map: MeshStandardMaterial['map']) => new MeshStandardMaterial({ map, roughness: 0.92 })
  const wall = new PlaneGeometry(16, 6)
  const bricks = matte(brickTexture())
  addShaded(scene, new PlaneGeometry(16, 14), matte(concreteTexture()), 0, 0, 0).rotateX(-Math.PI / 2)
  addShaded(scene, wall, bricks, 0, 3, BACK_Z)
  for (const side of [-1, 1]) addShaded(scene, wall, bricks, 7.5 * side, 3, 0).rotateY((-side * Math.PI) / 2)
  addShaded(scene, new PlaneGeometry(16, 0.3), matte(hazardTexture()), 0, 1.1, BACK_Z + 0.01)
  addShaded(
    scene,
    new PlaneGeometry(1.7, 0.64),
    matte(signTexture('PERIGO', 192, '#f5c518', '#15120e')),
    3.1,
    2.75,
    BACK_Z + 0.02,
  ).rotateZ(-0.04)
}

/** Size, x, height of the base, z, turn. */
const CRATES = [
  [1.1, -5.6, 0, -4.8, 0.12],
  [0.8, -5.5, 1.1, -4.85, -0.25],
  [0.9, -6.5, 0, -3.5, 0.5],
  [1, 6.5, 0, -3, -0.2],
]
const BARRELS = [
  [0x2f5a7a, 5.1, -4.9],
  [0x8a3a22, 6, -4.6],
]

function addStores(scene: Scene): void {
  const boards = new MeshStandardMaterial({ map: woodTexture('#7a5630'), roughness: 0.85 })
  const battens = new MeshStandardMaterial({ color: 0x4a321a, roughness: 0.85 })
  const [cube, batten] = [new BoxGeometry(), new BoxGeometry(1.05, 0.12, 1.05)]
  for (const [size, x, base, z, turn] of CRATES) {
    const crate = addShaded(scene, cube, boards, x, base + size / 2, z).rotateY(turn)
    crate.scale.setScalar(size)
    for (const y of [-0.445, 0.445]) addShaded(crate, batten, battens, 0, y, 0)
  }
  const drum = new CylinderGeometry(0.42, 0.42, 1.2, 20)
  const hoop = new TorusGeometry(0.42, 0.025, 6, 20).rotateX(Math.PI / 2)
  for (const [color, x, z] of BARRELS) {
    const paint = new MeshStandardMaterial({ color, metalness: 0.4, roughness: 0.5 })
    const barrel = addShaded(scene, drum, paint, x, 0.6, z)
    for (const y of [-0.22, 0.22, 0.59]) addShaded(barrel, hoop, paint, 0, y, 0)
  }
}
