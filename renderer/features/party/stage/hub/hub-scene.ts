import {
  CylinderGeometry,
  MathUtils,
  Mesh,
  MeshPhysicalMaterial,
  PerspectiveCamera,
  Scene,
  Vector3,
} from 'three'
import { clamp } from '#shared/numbers.ts'
import type { PartyPhase, PartyPlayer, PartyView } from '#shared/party/views.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import { disposeScene } from '../../core/dispose.ts'
import { NAME_HEIGHT } from '../../core/effects/name-tag.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { damp, dampPoint, easeOutBack } from '../../core/motion.ts'
import { robotLookFor, robotLookKey } from '../../robot/looks.ts'
import { makePlayerRobot } from '../../robot/player-robot.ts'
import type { Robot } from '../../robot/robot.ts'
import { columnHeight, type HubPlace, hubPlaces, hubSpacing } from './hub-places.ts'
import { buildHubSet } from './hub-set.ts'
import { HUB_COLORS } from './hub-textures.ts'

interface Slot {
  bot: Robot
  lookKey: string
  column: Mesh<CylinderGeometry, MeshPhysicalMaterial>
  place: HubPlace
  /** Of the column as it is drawn. */
  height: number
  /** Its place on the podium, from 0; -1 before the end. */
  rank: number
  /** 0 to 1, as it springs up. */
  pop: number
}

interface Shot {
  y: number
  z: number
  lookY: number
}

const SHOTS: Record<PartyPhase, Shot> = {
  lobby: { y: 2.9, z: 10.2, lookY: 1.25 },
  intro: { y: 2.9, z: 10.2, lookY: 1.25 },
  play: { y: 2.9, z: 10.2, lookY: 1.25 },
  result: { y: 3.3, z: 11, lookY: 2.5 },
  end: { y: 3.1, z: 8.6, lookY: 2 },
}
/** To get everybody in, the camera steps back up to here. Farther off, one would see the floor's near end. */
const FARTHEST = 36
/** From the camera. */
const FOG = { near: 8, far: 35 }
/** Where a screen leaves less than this, nobody can be shown beside it. */
const LEAST_ROOM_PX = 100
/** Its width, and how far behind the players it hangs. */
const SIGN = { width: 7, behind: 5.7 }
/** The camera steps back so far that names of one size could not be read. */
const NAME_PX = 20
/** Above the hats. */
const NAME_FOOT = 1.93
/** From the floor to the winner's name. */
const PODIUM_HEIGHT = 3.6
const SHOWER_FROM = new Vector3(0, 9, 0)
const SPARKLE = {
  v: new Vector3(0, 1.2, 0),
  n: 2,
  color: 0xffd23f,
  color2: 0xffffff,
  spread: 1.2,
  size: 0.12,
  life: 0.9,
  g: -0.5,
}

const point = new Vector3()

/** The stage on which the players stand whenever no game is played. */
export class HubScene implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(42, 1, 0.1, 200)
  readonly slots = new Map<string, Slot>()

  private readonly ctx: ModeContext
  private readonly animateSet = buildHubSet(this.scene)
  private readonly sign = this.scene.getObjectByName('sign')!
  private readonly effects: Effects
  private readonly columnShape = new CylinderGeometry(0.55, 0.6, 1, 40).translate(0, 0.5, 0)
  private readonly shower = every(150)
  private time = 0
  /** The phase and game last seen. */
  private moment = ''
  private side = 0
  private lookY = 1.25
  private places: HubPlace[] = []

  constructor(ctx: ModeContext) {
    this.ctx = ctx
    this.effects = createEffects(ctx, this.scene, { confetti: 700, sparks: [300, 0.2] })
    this.camera.position.set(0, 2.6, 10)
  }

  wantsLock(): boolean {
    return false
  }

  view(v: PartyView): void {
    const moment = `${v.phase}|${v.idx}`
    const isNew = moment !== this.moment
    this.moment = moment
    this.layout(v)
    if (!isNew) return
    for (const { id, score } of v.players) {
      const slot = this.slots.get(id)!
      const { x, z, height } = slot.place
      // The columns grow from the scores before this game.
      if (v.phase === 'result') slot.height = columnHeight(v, score - (v.last?.gained[id] ?? 0))
      if (slot.rank === 0) this.effects.confetti.burst({ x, y: height + 2, z }, 260, 7, 8)
    }
  }

  private layout(v: PartyView): void {
    const places = hubPlaces(v)
    for (const [id, { bot, column }] of this.slots) {
      if (places.has(id)) continue
      bot.dispose()
      column.removeFromParent().material.dispose()
      this.slots.delete(id)
    }
    const order = [...places.keys()]
    for (const player of v.players) {
      const slot = this.slotOf(v, player)
      slot.place = places.get(player.id)!
      slot.rank = v.phase === 'end' ? order.indexOf(player.id) : -1
      slot.bot.setCrown(slot.rank === 0)
    }
    this.places = [...places.values()]
  }

  private slotOf(v: PartyView, { id, color }: PartyPlayer): Slot {
    const lookKey = robotLookKey(robotLookFor(v, id))
    const known = this.slots.get(id)
    if (known?.lookKey === lookKey) return known
    const bot = makePlayerRobot(this.ctx, id)
    this.scene.add(bot.root)
    if (known) {
      bot.root.position.copy(known.bot.root.position)
      bot.root.rotation.copy(known.bot.root.rotation)
      known.bot.dispose()
      return Object.assign(known, { bot, lookKey, pop: 0.3 })
    }
    const paint = { color: HUB_COLORS[color % HUB_COLORS.length], roughness: 0.3, clearcoat: 1 }
    const column = new Mesh(this.columnShape, new MeshPhysicalMaterial(paint))
    column.castShadow = column.receiveShadow = true
    this.scene.add(column)
    const slot = { bot, lookKey, column, place: { x: 0, z: 0, height: 0 }, height: 0, rank: -1, pop: 0 }
    this.slots.set(id, slot)
    return slot
  }

  update(dt: number): void {
    this.time += dt
    const v = this.ctx.view()
    if (!v) return
    this.animateSet(this.time, dt)
    for (const [id, slot] of this.slots) {
      this.move(slot, v.phase, dt)
      this.act(slot, id, v, dt)
    }
    if (v.phase === 'end' && this.shower.due(dt)) this.effects.confetti.rain(SHOWER_FROM, 6, 6)
    this.effects.update(dt)
    this.aimCamera(SHOTS[v.phase], dt)
  }

  private move(slot: Slot, phase: PartyPhase, dt: number): void {
    const { place, column } = slot
    const { position, rotation, scale } = slot.bot.root
    // A hub that is built during a pause gets no time to spring up in.
    slot.pop = this.ctx.core.frozen ? 1 : Math.min(1, slot.pop + 2.2 * dt)
    slot.height = damp(slot.height, place.height, phase === 'result' ? 1.8 : 6, dt)
    position.set(damp(position.x, place.x, 5, dt), slot.height, damp(position.z, place.z, 5, dt))
    rotation.y = 0.25 * Math.sin(0.9 * this.time + place.x)
    scale.setScalar(Math.max(0.001, easeOutBack(slot.pop)))
    column.visible = slot.height > 0.02
    column.position.set(position.x, 0, position.z)
    column.scale.y = Math.max(0.001, slot.height)
  }

  private act({ bot, rank }: Slot, id: string, v: PartyView, dt: number): void {
    const isReady = v.ready.includes(id)
    const hasWon = rank === 0 || (v.phase === 'result' && Boolean(v.last?.groups[0]?.includes(id)))
    const greets = v.phase === 'lobby' && id === this.ctx.me && Math.sin(0.6 * this.time) > 0.7
    bot.setExpr(hasWon || isReady ? 'happy' : rank >= 3 ? 'scared' : 'idle')
    bot.animate(dt, {
      dance: hasWon || (isReady && v.phase === 'intro'),
      wave: greets || rank === 1 || rank === 2,
    })
    if (rank === 0 && Math.random() < 12 * dt)
      this.effects.sparks.emit({
        ...SPARKLE,
        p: point.copy(bot.root.position).setY(bot.root.position.y + 1.8),
      })
  }

  /** Shows the robots in what the screen leaves free. Where not all of them fit, the user's own does. */
  private aimCamera({ y, z, lookY }: Shot, dt: number): void {
    const { camera } = this
    const { w, h, free } = this.ctx.core
    const room = Math.min(free.width, free.height)
    const seen = room < LEAST_ROOM_PX ? new DOMRect(0, 0, w, h) : free
    const pixelAtOne = (2 * Math.tan(MathUtils.degToRad(camera.fov / 2))) / h
    const tall = PODIUM_HEIGHT / (seen.height - NAME_PX)
    // Each has its name over it.
    const margin = hubSpacing(this.slots.size) / 2
    // Who stands nearer seems to stand wider.
    const needed = this.places.map(
      (at) => Math.max((2 * (Math.abs(at.x) + margin)) / seen.width, tall) / pixelAtOne + Math.max(0, at.z),
    )
    const distance = clamp(Math.max(...needed), z, FARTHEST)
    const pixel = pixelAtOne * distance
    const slack = Math.max(0, (seen.width / 2) * pixel - margin)
    const mine = this.slots.get(this.ctx.me)?.place.x ?? 0
    const middle = clamp(0, mine - slack, mine + slack)
    this.side = damp(this.side, middle - (seen.x + (seen.width - w) / 2) * pixel, 2.5, dt)
    dampPoint(camera.position, point.set(this.side + 0.6 * Math.sin(0.25 * this.time), y, distance), 2, dt)
    this.lookY = damp(this.lookY, lookY + (seen.y + (seen.height - h) / 2) * pixel, 2.5, dt)
    camera.lookAt(this.side, this.lookY, 0)
    this.sizeNames(pixelAtOne * camera.position.z)
    // It hides the horizon, not the players from whom the camera steps back.
    const { near, far } = FOG
    Object.assign(this.scene.fog!, { near: camera.position.z + near, far: camera.position.z + far })
    // Half of it would look out from under the screen, or from behind who stands on a column.
    const signPx = SIGN.width / (pixelAtOne * (distance + SIGN.behind))
    this.sign.visible = signPx < room && this.places.every(({ height }) => !height)
  }

  /** Large enough to be read, but not into the neighbour's. */
  private sizeNames(pixel: number): void {
    const room = hubSpacing(this.slots.size)
    for (const { bot } of this.slots.values()) {
      const tag = bot.root.children.find(({ name }) => name === 'tag')!
      const shape = tag.scale.x / tag.scale.y
      const height = Math.max(NAME_HEIGHT, Math.min(NAME_PX * pixel, room / shape))
      tag.scale.set(height * shape, height, 1)
      tag.position.y = NAME_FOOT + height / 2
    }
  }

  dispose(): void {
    for (const { bot } of this.slots.values()) bot.dispose()
    this.columnShape.dispose()
    disposeScene(this.scene)
  }
}
