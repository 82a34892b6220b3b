import {
  CanvasTexture,
  Color,
  Group,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  Object3D,
  Sprite,
  SRGBColorSpace,
} from 'three'
import { ROBOT_BODY_COLORS, ROBOT_HATS, ROBOT_LED_COLORS } from '#shared/party/robots.ts'
import { disposeScene, isKept } from '../core/dispose.ts'
import { drawCracks } from './face/cracks.ts'
import { createFace, drawGrid, FACE_CODE_LENGTH } from './face/drawn-face.ts'
import { drawLedFace, type Expression } from './face/led-face.ts'
import { FACE_HEIGHT, FACE_WIDTH } from './face/strokes.ts'
import { addCrown, HATS } from './hats.ts'
import { hexCss, type PartyRobotLook } from './looks.ts'
import { bodyFinish, GLASS, JOINT } from './materials.ts'
import { moveRobot, type RobotPose } from './motion.ts'
import { addBack, addChest, addFoot, addHand } from './outfit.ts'
import { addPivot, type PartMaker, partMaker, QUARTER_TURN, SIDES } from './parts.ts'

export type { Expression, RobotPose }

export interface RobotOptions {
  shadows?: boolean
}

const SOOT = new Color(0x2b2420)
const LED_GLOW = 1.1
const BLINK_S = 0.12
/** The others are news to those who watch, so they show on a drawn face too. */
const CALM: Expression[] = ['idle', 'focus', 'happy', 'tense']

/** It faces +z and stands on y 0; its own left is +x. Another look takes another robot. */
export class Robot {
  readonly look: PartyRobotLook
  /** For the scene to place, turn and scale. */
  readonly root = new Group()
  readonly body = addPivot(this.root, 0, 0, 0)
  readonly legL = addPivot(this.body, 0.13, 0.42, 0)
  readonly legR = addPivot(this.body, -0.13, 0.42, 0)
  readonly armL = addPivot(this.body, 0.33, 0.88, 0)
  readonly armR = addPivot(this.body, -0.33, 0.88, 0)
  readonly head = addPivot(this.body, 0, 1.3, 0)
  /** Held things hang here, and are freed with the robot unless they are kept. */
  readonly handR = new Object3D()

  readonly mat: MeshPhysicalMaterial
  /** All that glows in the LED colour. */
  readonly accentMat: MeshStandardMaterial
  readonly faceMat: MeshBasicMaterial
  readonly facePen = createFace()
  readonly faceTex = new CanvasTexture(this.facePen.canvas)
  readonly baseColor: Color
  readonly ledCss: string
  readonly owned: Material[] = []

  propeller?: Object3D
  haloObj?: Object3D
  crownObj?: Object3D
  cape?: Object3D
  readonly flames: Object3D[] = []
  readonly wings: Object3D[] = []
  readonly tailParts: Object3D[] = []
  readonly wheels: Object3D[] = []
  /** The bars of the equalizer. */
  readonly eq: Object3D[] = []
  readonly claws: Object3D[] = []

  expr: Expression = 'idle'
  drawing: string | null = null
  dmg = 0
  charred = false
  /** The opacity of the whole robot. */
  ghost = 1
  disposed = false

  /** The key of the face on the canvas; empty to have it drawn again. */
  private drawn = ''
  private blink = 0
  private nextBlink = 1 + Math.random() * 3
  private peek = 0
  private readonly part: PartMaker
  /** The robot's own copies of shared materials, so that it fades alone. */
  private readonly copies = new Map<Material, Material>()

  /** Seconds, and the angle of the walk: both start anywhere, so that robots never move in step. */
  t = Math.random() * 10
  phase = Math.random() * 10
  /** The speed, smoothed. Each `…K` is the same for the pose's field of that name. */
  amt = 0
  airK = 0
  holdK = 0
  aimK = 0
  danceK = 0
  tuckK = 0
  limpK = 0
  crouchK = 0
  /** Seconds left of the running jerk, and its direction. */
  jerkT = 0
  jerkA = 0
  /** Falls from 1 to 0 during a punch. */
  punchT = 0
  squash = 0
  wasAir = false

  constructor(look: PartyRobotLook, { shadows = false }: RobotOptions = {}) {
    const color = ROBOT_BODY_COLORS[look.body % ROBOT_BODY_COLORS.length].hex
    const led = ROBOT_LED_COLORS[look.led % ROBOT_LED_COLORS.length].hex
    this.look = look
    this.part = partMaker(shadows)
    this.baseColor = new Color(color)
    this.ledCss = hexCss(led)
    this.faceTex.colorSpace = SRGBColorSpace
    this.mat = new MeshPhysicalMaterial(bodyFinish(look.fin, color))
    this.accentMat = new MeshStandardMaterial({
      color: led,
      emissive: led,
      emissiveIntensity: LED_GLOW,
      roughness: 0.4,
    })
    this.faceMat = new MeshBasicMaterial({
      map: this.faceTex,
      transparent: true,
      toneMapped: false,
      depthWrite: false,
    })
    this.owned.push(this.mat, this.accentMat, this.faceMat)
    this.buildBody()
    this.buildHead()
    this.drawFace()
  }

  private buildBody(): void {
    const { part, body } = this
    for (const leg of [this.legL, this.legR]) {
      part(leg, 'leg', JOINT, 0, -0.15)
      addFoot(this, leg, part)
    }
    part(body, 'torso', this.mat, 0, 0.7).scale.set(1, 1.08, 0.92)
    addChest(this, part)
    part(body, 'neck', JOINT, 0, 1)
    addBack(this, part)
    for (const arm of [this.armL, this.armR]) {
      part(arm, 'arm', JOINT, 0, -0.16)
      addHand(this, arm, part)
    }
    this.handR.position.set(0, -0.36, 0.08)
    this.armR.add(this.handR)
  }

  private buildHead(): void {
    const { part, head } = this
    part(head, 'head', this.mat)
    part(head, 'visor', GLASS, 0, -0.01, 0.25)
    part(head, 'face', this.faceMat, 0, -0.01, 0.293).castShadow = false
    for (const side of SIDES) {
      part(head, 'ear', JOINT, 0.345 * side).rotation.z = QUARTER_TURN
      part(head, 'earCap', this.accentMat, 0.387 * side).rotation.y = QUARTER_TURN
    }
    HATS[ROBOT_HATS[this.look.hat] ?? 'Nada'](this, part)
  }

  punch(): void {
    this.punchT = 1
  }

  setCrown(on: boolean): void {
    if (on && !this.crownObj) {
      this.crownObj = addCrown(this, this.part)
      if (this.ghost < 1) this.setGhost(this.ghost, true)
    }
    if (this.crownObj) this.crownObj.visible = on
  }

  setExpr(name: Expression): void {
    this.expr = name
  }

  setDrawing(code: unknown): void {
    this.drawing = typeof code === 'string' && code.length === FACE_CODE_LENGTH ? code : null
    this.drawn = ''
  }

  /** Fades the robot with all that hangs on it. `force` takes in what was added since the last call. */
  setGhost(alpha: number, force = false): void {
    if (alpha === this.ghost && !force) return
    this.ghost = alpha
    const solid = alpha >= 1
    this.root.traverse((object) => {
      if (!(object instanceof Mesh || object instanceof Sprite) || Array.isArray(object.material)) return
      const material = (object.material = this.ownVersionOf(object.material))
      const transparent = !solid || material === this.faceMat || object instanceof Sprite
      // The shader of an opaque material ignores the opacity.
      if (material.transparent !== transparent) material.needsUpdate = true
      material.transparent = transparent
      material.depthWrite = !transparent
      material.opacity = alpha
      object.userData.solidShadow ??= object.castShadow
      object.castShadow = solid && object.userData.solidShadow
    })
  }

  private ownVersionOf(material: Material): Material {
    if (!isKept(material)) return material
    let copy = this.copies.get(material)
    if (!copy) {
      copy = material.clone()
      delete copy.userData.keep
      this.copies.set(material, copy)
      this.owned.push(copy)
    }
    return copy
  }

  /** Any damage cracks the face; up to 1 it darkens the body. */
  setDamage(damage: number): void {
    this.dmg = damage
    this.tintBody()
  }

  /** Switching it off leaves the expression to the caller. */
  setCharred(on: boolean): void {
    const finish = bodyFinish(this.look.fin, 0)
    this.charred = on
    this.tintBody()
    this.mat.roughness = on ? 0.9 : finish.roughness
    this.mat.clearcoat = on ? 0 : finish.clearcoat
    this.mat.emissiveIntensity = on ? 0 : finish.emissiveIntensity
    this.accentMat.emissiveIntensity = on ? 0.1 : LED_GLOW
    if (on) this.setExpr('dead')
  }

  private tintBody(): void {
    this.mat.color.lerpColors(this.baseColor, SOOT, this.charred ? 1 : Math.min(1, this.dmg) * 0.35)
  }

  setHeadVisible(visible: boolean): void {
    this.head.visible = visible
  }

  drawFace(): void {
    const { expr, dmg } = this
    const drawing = CALM.includes(expr) ? this.drawing : null
    const blinking = this.blink > 0
    const peek = expr === 'tense' ? this.peek : 0
    const key = `${expr}|${blinking ? 1 : 0}|${dmg}|${peek}|${drawing ? 'd' : ''}`
    if (key === this.drawn) return
    this.drawn = key

    const pen = this.facePen
    pen.clearRect(0, 0, FACE_WIDTH, FACE_HEIGHT)
    if (drawing) drawGrid(pen, drawing, blinking ? 0.35 : expr === 'happy' ? 1 : 0.92)
    else drawLedFace(pen, { expr, eyes: this.look.eyes, color: this.ledCss, blinking, peek })
    if (dmg > 0) drawCracks(pen, this.look)
    this.faceTex.needsUpdate = true
  }

  /** Once a frame: without it neither the limbs nor the face change. */
  animate(dt: number, pose: RobotPose): void {
    this.t += dt
    this.nextBlink -= dt
    if (this.blink > 0) this.blink -= dt
    if (this.nextBlink <= 0) {
      this.blink = BLINK_S
      this.nextBlink = 2 + 3.5 * Math.random()
    }
    if (this.expr === 'tense') this.peek = Math.round(1.4 * Math.sin(1.9 * this.t))
    this.drawFace()
    moveRobot(this, dt, pose)
  }

  dispose(): void {
    this.disposed = true
    // Once it has left the scene, nobody else would free its name tag and what it holds.
    disposeScene(this.root)
    for (const material of this.owned) material.dispose()
    this.root.removeFromParent()
  }
}
