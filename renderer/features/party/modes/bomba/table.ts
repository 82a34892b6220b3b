import {
  BoxGeometry,
  CatmullRomCurve3,
  CircleGeometry,
  CylinderGeometry,
  Group,
  Mesh,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  type Scene,
  SphereGeometry,
  TorusGeometry,
  TubeGeometry,
  Vector3,
  type Vector3Like,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { canvasTexture, withStops } from '#core/graphics/textures.ts'
import { between, damp } from '../../core/motion.ts'
import { addShaded, woodTexture } from '../../core/scenery.ts'
import { ClockFace } from './clock-face.ts'
import { BOMB_BUTTON_SPOT, BOMB_CLOCK_SPOT, BOMB_SPOT, BOMB_TABLE_W, BOMB_TABLE_Y } from './places.ts'

const CAP_Y = 0.13
const DROP_S = 0.45
const paint = (color: number, roughness = 0.55, metalness = 0) =>
  new MeshStandardMaterial({ color, roughness, metalness })
const lamp = (color: number) => new MeshBasicMaterial({ color, toneMapped: false })

const sootTexture = () =>
  canvasTexture(128, 128, (pen) => {
    pen.fillStyle = withStops(pen.createRadialGradient(64, 64, 0, 64, 64, 64), [
      [0.4, 'rgba(8,5,4,1)'],
      [0.82, 'rgba(8,5,4,0)'],
    ])
    pen.fillRect(0, 0, 128, 128)
  })

/** The table with button, clock and bomb. */
export class BombTable {
  readonly face = new ClockFace()
  /** Around the button. */
  readonly ring = lamp(0x2a2a2a)
  readonly scorch = new MeshBasicMaterial({ map: sootTexture(), transparent: true, opacity: 0 })
  readonly bomb: Group
  private readonly root = new Group()
  private readonly led = lamp(0x3a0000)
  private readonly cap: Mesh
  /** Seconds since the button was pressed, the bomb was let go and its light flashed. */
  private sincePress = Infinity
  private sinceDrop = Infinity
  private sinceFlash = 0
  private nextFlash = 0

  constructor(scene: Scene, shadows: boolean) {
    const { root } = this
    const wood = new MeshStandardMaterial({ map: woodTexture('#7d5230'), roughness: 0.7 })
    addShaded(root, new RoundedBoxGeometry(BOMB_TABLE_W, 0.1, 1.2, 2, 0.02), wood, 0, BOMB_TABLE_Y - 0.05, 0)
    const [leg, steel] = [new CylinderGeometry(0.045, 0.045, 0.7, 10), paint(0x55565e, 0.4, 0.8)]
    for (const x of [-1.6, 1.6]) for (const z of [-0.46, 0.46]) addShaded(root, leg, steel, x, 0.35, z)
    this.cap = this.addButton()
    this.addClock()
    this.bomb = this.addBomb()
    this.addWires()
    root.traverse((part) => (part.castShadow = shadows && part instanceof Mesh))
    const disc = new CircleGeometry(0.75, 28).rotateX(-Math.PI / 2)
    addShaded(root, disc, this.scorch, BOMB_SPOT.x, BOMB_TABLE_Y + 0.004, BOMB_SPOT.z)
    scene.add(root)
  }

  /** The bomb has just hit the table. */
  get isLanding(): boolean {
    return this.sinceDrop >= DROP_S && this.sinceDrop < 0.5
  }

  press(): void {
    this.sincePress = 0
  }

  dropBomb(): void {
    this.sinceDrop = 0
    this.bomb.visible = true
  }

  update(running: boolean, dt: number): void {
    const { position } = this.cap
    position.y = damp(position.y, CAP_Y - (this.sincePress < 0.16 ? 0.05 : 0), 30, dt)
    this.sincePress += dt
    this.sinceDrop += dt
    this.bomb.position.y = BOMB_SPOT.y + (1 - Math.min(1, this.sinceDrop / DROP_S) ** 2) * 1.6
    // Uneven, so that nobody can count by it.
    if ((this.sinceFlash += dt) >= this.nextFlash) {
      this.sinceFlash = 0
      this.nextFlash = running ? between(0.25, 1.15) : between(0.6, 2)
    }
    this.led.color.set(this.sinceFlash < 0.12 ? 0xff2020 : 0x3a0000)
  }

  private groupAt(spot: Vector3Like): Group {
    const group = new Group()
    group.position.copy(spot)
    this.root.add(group)
    return group
  }

  private addButton(): Mesh {
    const button = this.groupAt(BOMB_BUTTON_SPOT)
    addShaded(button, new CylinderGeometry(0.33, 0.37, 0.09, 36), paint(0xe0a800), 0, 0.045, 0)
    addShaded(button, new TorusGeometry(0.262, 0.03, 10, 40).rotateX(Math.PI / 2), this.ring, 0, 0.095, 0)
    const gloss = new MeshPhysicalMaterial({ color: 0xc4000f, roughness: 0.3, clearcoat: 1 })
    const cap = addShaded(button, new CylinderGeometry(0.215, 0.22, 0.08, 32), gloss, 0, CAP_Y, 0)
    const dome = new SphereGeometry(0.215, 32, 12, 0, 2 * Math.PI, 0, Math.PI / 2).scale(1, 0.4, 1)
    addShaded(cap, dome, gloss, 0, 0.04, 0)
    return cap
  }

  private addClock(): void {
    const clock = this.groupAt(BOMB_CLOCK_SPOT).rotateY(0.28)
    const box = addShaded(
      clock,
      new RoundedBoxGeometry(1.04, 0.58, 0.3, 3, 0.04),
      paint(0x25262c, 0.45, 0.5),
      0,
      0.3,
      0,
    )
    box.rotation.x = -0.16
    const display = new MeshBasicMaterial({ map: this.face.texture, toneMapped: false })
    addShaded(box, new PlaneGeometry(0.94, 0.47), display, 0, 0, 0.153)
  }

  private addBomb(): Group {
    const bomb = this.groupAt(BOMB_SPOT).rotateY(-0.3)
    const stick = new CylinderGeometry(0.078, 0.078, 0.7, 16).rotateZ(Math.PI / 2)
    const [wrapper, tape] = [paint(0xb3160f, 0.6), paint(0x111114, 0.8)]
    for (const y of [0.08, 0.235]) for (const z of [-0.078, 0.078]) addShaded(bomb, stick, wrapper, 0, y, z)
    const strap = new RoundedBoxGeometry(0.06, 0.325, 0.325, 3, 0.03)
    for (const x of [-0.22, 0.22]) addShaded(bomb, strap, tape, x, 0.16, 0)
    const board = addShaded(bomb, new BoxGeometry(0.28, 0.18, 0.025), paint(0x1c7a3a), 0, 0.17, 0.168)
    addShaded(board, new BoxGeometry(0.09, 0.06, 0.02), tape, -0.05, -0.02, 0.02)
    addShaded(board, new SphereGeometry(0.028, 12, 8), this.led, 0.08, 0.035, 0.02)
    return bomb
  }

  /** They pass behind the button. */
  private addWires(): void {
    ;[0xd92222, 0x2a62e0, 0xf0c419].forEach((color, index) => {
      const apart = 0.05 * index
      const points = [
        [BOMB_SPOT.x - 0.28, 0.1 + apart, -0.08],
        [0.62, 0.03, -0.2 - apart],
        [0.1, 0.016, -0.33 - apart],
        [-0.45, 0.02, -0.26 - 1.4 * apart],
        [BOMB_CLOCK_SPOT.x + 0.46, 0.12 + apart, -0.2],
      ].map(([x, y, z]) => new Vector3(x, y, z))
      const wire = new TubeGeometry(new CatmullRomCurve3(points), 32, 0.013, 6)
      addShaded(this.root, wire, paint(color), 0, BOMB_TABLE_Y, 0)
    })
  }
}
