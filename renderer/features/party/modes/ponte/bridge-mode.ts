import {
  AdditiveBlending,
  CircleGeometry,
  Mesh,
  MeshBasicMaterial,
  type PerspectiveCamera,
  Scene,
} from 'three'
import { plural } from '#core/text/amounts.ts'
import { round2 } from '#shared/numbers.ts'
import { BRIDGE_LEN, BRIDGE_RULES, type BridgeLayout, bridgeStartSpot } from '#shared/party/levels/bridge.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { PonteView } from '#shared/party/views/bridge.ts'
import { type Actor, type Cast, createCast } from '../../core/blocks/cast.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import { takeGameKeys } from '../../core/blocks/game-keys.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { damp } from '../../core/motion.ts'
import { showBanner } from '../../hud/store.ts'
import { sendPontePose } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { BridgeCamera } from './bridge-camera.ts'
import { BridgeWalker } from './bridge-walker.ts'
import { Bridge } from './bridge.ts'
import { buildWorld } from './world.ts'

const BRIDGE_POSE_MS = 66
const BRIDGE_REPORT_MS = 160
const FALLEN_Y = -0.5
const CYAN = 0x7cf7ff
const STILL = { f: 0, s: 0 }

const spawnOf = ({ spawns }: PonteView, id: string) =>
  // The places of those who have left stay empty; counted without them, the last one would lie beside the pad.
  bridgeStartSpot(spawns[id] ?? 0, Math.max(0, ...Object.values(spawns)) + 1)

export class BridgeMode implements GameMode {
  readonly scene = new Scene()
  readonly camera: PerspectiveCamera
  readonly cast: Cast
  readonly bridge: Bridge
  readonly walker = new BridgeWalker()

  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly chase: BridgeCamera
  /** A glow under the user's feet while they are on the bridge. */
  private readonly foot = new Mesh(
    new CircleGeometry(0.62, 28).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({
      color: CYAN,
      opacity: 0,
      transparent: true,
      blending: AdditiveBlending,
      depthWrite: false,
    }),
  )
  private readonly poseBeat = every(BRIDGE_POSE_MS)
  private readonly reportBeat = every(BRIDGE_REPORT_MS)
  private round = 0
  private arrived = false
  /** When the fallen user is back at the start, on the party's clock. */
  private backAt: number | null = null
  private time = 0

  constructor(ctx: ModeContext) {
    this.ctx = ctx
    buildWorld(this.scene, ctx.core.hi)
    this.bridge = new Bridge(ctx, this.scene)
    this.fx = createEffects(ctx, this.scene, { sparks: [200, 0.2], confetti: 240 })
    this.cast = createCast(ctx, this.scene, { tagScale: 1.7 })
    this.chase = new BridgeCamera(ctx, this.cast)
    this.camera = this.chase.camera
    this.foot.renderOrder = 3
    this.scene.add(this.foot)
    takeGameKeys(ctx)
  }

  wantsLock(): boolean {
    return false
  }

  view({ ponte }: PartyView): void {
    if (!ponte) return
    for (const id in ponte.spawns) this.cast.botOf(id)
    if (ponte.seed !== this.bridge.seed) {
      this.bridge.build(ponte.seed)
      // Else the hidden lamps' shaders would be compiled in the two seconds in which everybody looks.
      this.ctx.core.renderer.compile(this.scene, this.camera)
    }
    if (ponte.round !== this.round) this.beginRound(ponte)
    if (!this.arrived && ponte.done.includes(this.ctx.me)) this.arrive(ponte)
  }

  update(dt: number): void {
    const ponte = this.ctx.view()?.ponte
    const { path } = this.bridge
    this.time += dt
    if (!ponte || !path) return
    this.bridge.update(ponte, this.time, this.fx.sparks)
    for (const actor of this.cast.actors.values())
      if (actor.id === this.ctx.me && actor.id in ponte.spawns) this.updateOwn(actor, ponte, path, dt)
      else this.updateOther(actor, ponte, dt)
    this.chase.update(ponte, dt)
    this.fx.update(dt)
  }

  dispose(): void {
    disposeScene(this.scene)
  }

  private beginRound(ponte: PonteView): void {
    const { round, rounds, spawns } = ponte
    const { me } = this.ctx
    this.round = round
    this.arrived = false
    this.backAt = null
    this.cast.toSpawns((id) => (id in spawns ? spawnOf(ponte, id) : null))
    this.walker.place(spawnOf(ponte, me))
    if (me in spawns) this.chase.jumpTo(this.walker.pos)
    showBanner(
      `Rodada ${round} de ${rounds}`,
      'info',
      2400,
      'As lamparinas mostram pedaços da ponte. Decore!',
    )
  }

  private arrive({ done, got }: PonteView): void {
    const { me } = this.ctx
    const { x, y, z } = this.walker.pos
    const place = done.indexOf(me) + 1
    this.arrived = true
    const points = `+${plural(got[me] ?? 0, 'ponto', 'pontos')}`
    showBanner(place === 1 ? 'Chegou primeiro!' : `Chegou em ${place}º!`, 'good', 2200, points)
    partySynth.fxs.fanfare()
    this.fx.confetti.burst({ x, y: y + 2.5, z }, 120)
  }

  private updateOwn({ bot }: Actor, ponte: PonteView, path: BridgeLayout, dt: number): void {
    const { ctx, walker, arrived, foot } = this
    const { pos } = walker
    const { input } = ctx.core
    const moves = ponte.phase === 'play' && !walker.fell && !arrived
    walker.step(dt, moves ? input.axis() : STILL, input.run(), path)
    if (moves && pos.y < FALLEN_Y) this.fall()
    else if (this.backAt !== null && ctx.serverNow() >= this.backAt) this.comeBack(ponte)
    else if (moves && this.reportBeat.due(dt)) this.report()

    const air = pos.y < -0.05
    bot.root.position.copy(pos)
    bot.root.rotation.y = walker.yaw
    bot.setExpr(arrived ? 'happy' : walker.fell ? 'scared' : this.bridge.stage === 'off' ? 'focus' : 'idle')
    bot.animate(dt, { speed: walker.pace, air, dance: arrived })
    if (this.poseBeat.due(dt))
      this.cast.poses.send({ ...pos, r: walker.yaw, p: 0, m: Number(walker.pace > 0), a: air })

    const onBridge = walker.grounded && pos.z >= 0 && pos.z <= BRIDGE_LEN
    foot.position.set(pos.x, 0.03, pos.z)
    foot.material.opacity = damp(foot.material.opacity, onBridge ? 0.28 : 0, 10, dt)
  }

  private updateOther(actor: Actor, { spawns, done }: PonteView, dt: number): void {
    const { id, bot } = actor
    const pose = this.cast.follow(actor, dt)
    const height = pose?.y ?? 0
    const dance = done.includes(id)
    bot.root.visible = id in spawns && height > -25
    bot.setExpr(dance ? 'happy' : height < -0.3 ? 'scared' : 'idle')
    bot.animate(dt, { speed: pose?.m, air: pose?.a, dance })
  }

  private fall(): void {
    this.walker.fell = true
    this.backAt = this.ctx.serverNow() + BRIDGE_RULES.FALL_BACK_MS
    partySynth.fxs.fall()
    showBanner('Caiu!', 'bad', 1200, 'De volta para o começo')
    this.report()
  }

  private comeBack(ponte: PonteView): void {
    const spot = spawnOf(ponte, this.ctx.me)
    this.backAt = null
    this.walker.place(spot)
    this.fx.rings.spawn({ ...spot, y: 0.05 }, CYAN, 2.4, 0.5)
    partySynth.fxs.boing()
    this.report()
  }

  private report(): void {
    const { pos, fell } = this.walker
    void sendPontePose({ x: round2(pos.x), z: round2(pos.z), ...(fell && { fell }) })
  }
}
