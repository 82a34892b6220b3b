import {
  Color,
  ConeGeometry,
  CylinderGeometry,
  Fog,
  Group,
  HemisphereLight,
  MeshStandardMaterial,
  OctahedronGeometry,
  type Scene,
  TorusGeometry,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { makeSun } from '../../core/blocks/sun.ts'
import { between, damp } from '../../core/motion.ts'
import { cloudTexture, gradientTexture, starPath } from '../../core/textures.ts'
import { fillDisc } from '../../core/scenery.ts'
import { addUnshadowed, around, flatMaterial, makeSprite, QUARTER, TURN } from '../../core/models.ts'

const CREAM = '#ffe7bd'
const PINK = '#ff6aa2'
const RIM = '#4a2a72'
const EDGE = { calm: new Color(0x8ff3ff), alarm: new Color(0xff3048) }
const THICKNESS = 0.7
const ROCK_HEIGHT = 1.8
const CLOUD_WRAP = 70
const CLOUD_LAYERS = [
  { count: 44, out: [6, 66], height: [-21, -9], color: '#ffd9e8' },
  { count: 16, out: [40, 70], height: [4, 22], color: '#ffeef2' },
]

const targetTexture = () =>
  canvasTexture(1024, 1024, (pen) => {
    const middle = 512
    pen.fillStyle = RIM
    pen.fillRect(0, 0, 1024, 1024)
    for (let ring = 9; ring > 0; ring--) fillDisc(pen, ring % 2 ? CREAM : PINK, middle, middle, ring * 55)
    for (let dot = 0; dot < 260; dot++) {
      const [angle, out] = [between(0, TURN), 480 * Math.sqrt(Math.random())]
      const color = dot % 2 ? 'rgba(255,255,255,.55)' : 'rgba(122,60,170,.16)'
      fillDisc(pen, color, middle + Math.cos(angle) * out, middle + Math.sin(angle) * out, between(2, 5))
    }
    starPath(pen, middle, middle, 84, 36, 5)
    Object.assign(pen, { fillStyle: '#ffd23f', strokeStyle: RIM, lineWidth: 6, lineJoin: 'round' })
    pen.fill()
    pen.stroke()
  })

const sideTexture = () =>
  canvasTexture(
    64,
    8,
    (pen) => {
      pen.fillStyle = CREAM
      pen.fillRect(0, 0, 64, 8)
      pen.fillStyle = '#ff5d8f'
      pen.fillRect(0, 0, 32, 8)
    },
    [28, 1],
  )

function rockGeometry(): ConeGeometry {
  const rock = new ConeGeometry(0.94, ROCK_HEIGHT, 22, 5).rotateX(Math.PI)
  const { position } = rock.attributes
  for (let at = 0; at < position.count; at++) {
    const [x, y, z] = [position.getX(at), position.getY(at), position.getZ(at)]
    const bulge = 1 + 0.08 * Math.sin(9 * x + 4 * y) + 0.06 * Math.sin(11 * z)
    position.setXYZ(at, x * bulge, y, z * bulge)
  }
  return rock
}

/** The sunset with its clouds. Gives the function that lets them drift. */
export function addSunset(scene: Scene): (dt: number) => void {
  scene.background = gradientTexture([
    [0, '#23308f'],
    [0.35, '#8a5be0'],
    [0.7, '#ff8fb8'],
    [1, '#ffdfb8'],
  ])
  scene.fog = new Fog(0xf6a8c8, 30, 95)
  scene.environmentIntensity = 0.2
  scene.add(new HemisphereLight(0xffe3f4, 0x6a4aa8, 0.6), makeSun(0xffe2bd, 1.9, [11, 18, 8], 12))

  const clouds = CLOUD_LAYERS.flatMap(({ count, out, height, color }) =>
    Array.from({ length: count }, () => {
      const sprite = makeSprite(cloudTexture(), color, between(9, 20), false, 0.85)
      const [angle, distance] = [between(0, TURN), between(out[0], out[1])]
      sprite.position.set(
        Math.cos(angle) * distance,
        between(height[0], height[1]),
        Math.sin(angle) * distance,
      )
      sprite.scale.y /= 2
      sprite.material.toneMapped = false
      scene.add(sprite)
      return { at: sprite.position, speed: between(0.3, 0.9) }
    }),
  )
  return (dt) => {
    for (const { at, speed } of clouds) if ((at.x += speed * dt) > CLOUD_WRAP) at.x = -CLOUD_WRAP
  }
}

/** The floating target. It is built for radius 1 and stretched. */
export class Platform {
  readonly group = new Group()
  /** The radius that is shown, and the one that it eases to. */
  rCur: number = PARTY_RULES.MIRA_R0
  rWant: number = PARTY_RULES.MIRA_R0
  private readonly edge = flatMaterial(EDGE.calm)

  constructor() {
    const { group } = this
    const faces = [{ map: sideTexture() }, { map: targetTexture() }, { color: RIM }].map(
      (look) => new MeshStandardMaterial({ roughness: 0.65, ...look }),
    )
    const disc = new CylinderGeometry(1, 0.94, THICKNESS, 128)
    addUnshadowed(group, disc, faces, 0, -THICKNESS / 2).receiveShadow = true
    const stone = new MeshStandardMaterial({ color: 0x7d5aa6, roughness: 0.95, flatShading: true })
    addUnshadowed(group, rockGeometry(), stone, 0, -THICKNESS - ROCK_HEIGHT / 2)

    // The group's stretch is only sideways, so they are as much slimmer as the whole platform is wide.
    const crystal = new OctahedronGeometry(0.45).scale(1 / PARTY_RULES.MIRA_R0, 2, 1 / PARTY_RULES.MIRA_R0)
    const glow = new MeshStandardMaterial({ color: 0x8ff3ff, emissive: 0x3dd6ff, flatShading: true })
    around(9).forEach((angle, at) =>
      addUnshadowed(
        group,
        crystal,
        glow,
        Math.cos(angle) * 0.55,
        -1.2 - 0.3 * (at % 3),
        Math.sin(angle) * 0.55,
      ),
    )
    addUnshadowed(group, new TorusGeometry(1, 0.012, 8, 128), this.edge, 0, 0.02, 0, QUARTER)
  }

  update(dt: number, isRed: boolean): void {
    this.rCur = damp(this.rCur, this.rWant, 2.5, dt)
    this.group.scale.set(this.rCur, 1, this.rCur)
    this.edge.color.copy(isRed ? EDGE.alarm : EDGE.calm)
  }
}
