/*
 * Runs the hot potato's 3D side on the client, driven by two entry points. `view` compares each
 * new pot with the last one and fires what happens once: banners, sounds, the explosion, placing
 * the user. `update` runs at each frame and moves the walker, robots, camera, thrower and potato,
 * in an order where each reads what the one before has just set. Both rely on `player`, which
 * tells whether the user is still in the round; whoever is not gets a spectator camera instead of
 * a walker.
 */
import { Fog, HemisphereLight, PerspectiveCamera, Scene, Vector3 } from 'three'
import { clamp } from '#shared/numbers.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { PotView } from '#shared/party/views/potato.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import { makeSun } from '../../core/blocks/sun.ts'
import { isFirstPerson, Walker } from '../../core/blocks/walker.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { SpectatorCamera } from '../../core/spectator-camera.ts'
import { gradientTexture } from '../../core/textures.ts'
import { isPlayer, roundCount } from '../../hud/players.ts'
import { showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'
import { fuseSounds } from './fuse-sounds.ts'
import { buildPlayroom, PADS, type PlayroomMap } from './playroom/playroom.ts'
import { FIRE, Potato } from './potato.ts'
import { Robots, spawnOf } from './robots.ts'
import { Thrower } from './thrower.ts'

const SPEEDS = { walk: 6.2, run: 8.8, crouch: 3.1, jump: 9.6 }
const POT_GRAVITY = 28
/**
 * About 15 poses a second go out.
 */
const POT_POSE_MS = 66
const SPAWN_PITCH = -0.05
/**
 * A walker who falls below this height goes back to their spawn.
 */
const OUT_OF_MAP = -12
/**
 * Distance between two step sounds: about 0.35 s apart at walking speed 6.2, and 0.25 s at 8.8.
 */
const STRIDE = 2.2
const EARSHOT = 12
const OVERVIEW = { pos: { x: 0, y: 16, z: 22 }, target: { x: 0, y: 1, z: 0 } }

function addDaylight(scene: Scene): void {
  scene.background = gradientTexture([
    [0, '#2f8cff'],
    [0.55, '#8fd4ff'],
    [1, '#e6f7ff'],
  ])
  scene.fog = new Fog(0xcdeeff, 45, 110)
  scene.environmentIntensity = 0.25
  scene.add(new HemisphereLight(0xe6f3ff, 0xffd9bf, 0.7), makeSun(0xfff0d4, 1.9, [-14, 30, -16], 22))
}

/** "Batata Quente": get rid of it before it blows. The server keeps the fuse and knows nobody's place. */
export class HotPotatoMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(72, 1, 0.05, 300)
  readonly walker: Walker
  readonly robots: Robots
  readonly potato: Potato

  private readonly ctx: ModeContext
  private readonly map: PlayroomMap
  private readonly fx: Effects
  private readonly thrower: Thrower
  private readonly hearFuse: ReturnType<typeof fuseSounds>
  private readonly poseBeat = every(POT_POSE_MS)
  private spectator?: SpectatorCamera
  private last?: PotView
  /** The user is still in the round. */
  private player = false
  private walked = 0
  private t = 0

  /**
   * The robots come before the potato and the thrower, which both take them. The thrower receives
   * the walker's own `feet` vector once, here, so it follows the user only as long as the walker
   * moves that same object.
   */
  constructor(ctx: ModeContext) {
    const { scene, camera } = this
    const map = (this.map = buildPlayroom(ctx.core.hi))
    const fx = (this.fx = createEffects(ctx, scene, { sparks: [1400, 0.1], dust: [500, 0.2], confetti: 300 }))
    this.ctx = ctx
    addDaylight(scene)
    scene.add(map.root)
    camera.position.set(0, 20, 26)
    camera.lookAt(0, 0, 0)
    this.walker = new Walker(ctx.core.input, {
      solids: map.solids,
      speeds: SPEEDS,
      gravity: POT_GRAVITY,
      pads: { spots: PADS, launch: 16.5, rings: fx.rings },
      cameraDistance: 3.4,
    })
    this.robots = new Robots(ctx, scene, fx, map)
    this.potato = new Potato(scene, camera, fx, this.robots)
    this.thrower = new Thrower(scene, { ctx, map, camera, robots: this.robots, feet: this.walker.feet })
    this.hearFuse = fuseSounds(ctx.me)
    this.exposeHooks()
  }

  wantsLock(): boolean {
    return Boolean(this.ctx.view()?.pot)
  }

  /**
   * May be called many times with the same pot, so each effect hangs on a difference from `last`.
   * On the first call `last` is undefined and the round counts as new.
   */
  view(v: PartyView): void {
    const { pot } = v
    if (!pot) return
    const { last, thrower } = this
    const isNewRound = pot.round !== last?.round
    this.last = pot
    // Set before anything below runs, because `beginRound` and `explode` read it. The robots are
    // updated next, since `above` looks up their feet for the sparks and the blast.
    this.player = isPlayer(v, this.ctx.me) && this.ctx.me in pot.spawns
    this.robots.view(pot, isNewRound)
    if (isNewRound) this.beginRound(pot, roundCount(v))

    // A new round compares with nothing, so its phase and holder count as changes even when they
    // equal those of the round before.
    const before = isNewRound ? undefined : last
    // Comes before the hand-over on purpose: when play starts with a holder already chosen, the
    // banner about the potato replaces "JÁ!".
    if (pot.phase !== before?.phase) this.enterPhase(pot)
    if (pot.phase === 'play' && pot.holder !== before?.holder) this.handOver(pot)
    // `at` tells one throw from the next, so a flight repeated over several views whooshes once.
    if (pot.fly && pot.fly.at !== before?.fly?.at) partySynth.fxs.whoosh()
    // The potato may come back without a change of holder, when its target leaves.
    if (pot.fly || pot.holder !== before?.holder) thrower.throwing = false
    // Without this, letting go of the mouse after a pause could still throw.
    if (v.pause) thrower.stopAiming()
  }

  /**
   * The map keeps moving without a pot. The walker moves before the robots read it, and the camera
   * is placed before the name tags and the effects use it.
   */
  update(dt: number): void {
    const { ctx, map, robots, camera, walker, player } = this
    const t = (this.t += dt)
    const pot = ctx.view()?.pot
    map.tick(t)
    if (!pot) return

    const isInside = player && isFirstPerson()
    const now = ctx.serverNow()
    if (player) this.walk(pot, dt)
    robots.update(pot, player ? walker : null, isInside, dt)
    this.placeCamera(pot, dt)
    robots.updateTags(camera.position, dt)
    this.thrower.update(pot, t)
    const place = this.potato.update(pot, isInside ? ctx.me : null, now, t, dt)
    // A player hears the sizzle only within EARSHOT of the potato, but a watcher hears it from
    // anywhere, as their walker's place means nothing. A null place is silent for both.
    this.hearFuse(pot, now, place !== null && (!player || place.distanceTo(walker.feet) <= EARSHOT), dt)
    this.fx.shake.scale = isInside ? 0.25 : 1
    this.fx.update(dt, camera)
  }

  dispose(): void {
    this.spectator?.dispose()
    disposeScene(this.scene)
  }

  /**
   * Everyone sees the banner, but only a player is placed and asks for the pointer lock.
   */
  private beginRound(pot: PotView, rounds: number): void {
    showBanner(`Rodada ${pot.round} de ${rounds}`, 'info', 2200, 'Espalhe-se! Quem queimar sai da rodada.')
    if (!this.player) return
    this.placeMe(pot)
    this.ctx.core.input.lockIfOn()
  }

  private placeMe(pot: PotView): void {
    this.walker.place(spawnOf(pot, this.ctx.me), SPAWN_PITCH)
  }

  private enterPhase({ phase, burned }: PotView): void {
    if (phase === 'boom' && burned) this.explode(burned)
    if (phase !== 'play') return
    partySynth.fxs.go()
    showBanner('JÁ!', 'good', 900)
  }

  /**
   * Without `from` the potato was not thrown by anybody, and its new holder is announced to the
   * others. After a throw only the receiver gets a banner, as the HUD's message already names
   * both.
   */
  private handOver({ holder, from }: PotView): void {
    if (!holder) return
    partySynth.fxs.catch()
    this.fx.sparks.burst(this.above(holder, 1.2), 30, 3, FIRE)
    if (holder === this.ctx.me)
      showBanner('VOCÊ ESTÁ COM A BATATA!', 'hot', 1600, 'Segure o clique para mirar e solte para jogar')
    else if (!from) showBanner(`A batata caiu com ${this.ctx.name(holder)}!`, 'hot', 1600)
  }

  private explode(burned: string): void {
    const isMe = burned === this.ctx.me
    const at = this.above(burned, 1.1)
    // A watcher has no body in the room, so a fixed distance stands for them; 20 gives the weakest
    // shake.
    const distance = this.player ? at.distanceTo(this.walker.feet) : 20
    this.potato.explode(at)
    // The shake fades with distance: 3 away gives 1.84, cut to 1.6; 10 away gives 1; from about 16
    // on it stays at 0.3. Whoever burns gets 2, above that limit.
    this.fx.shake.kick(isMe ? 2 : clamp(2.2 - 0.12 * distance, 0.3, 1.6))
    this.robots.get(burned)?.bot.setCharred(true)
    partySynth.fxs.boom()
    partySynth.dip(2200, 0.25)
    if (isMe) partySynth.fxs.sad()
    showBanner('KABUM!', 'bad', 2600, `${isMe ? 'Você' : this.ctx.name(burned)} queimou!`)
  }

  /**
   * Works on a clone, because raising `feet` itself would lift the robot. An id without a robot
   * gives the origin.
   */
  private above(id: string, height: number): Vector3 {
    const feet = this.robots.get(id)?.feet
    return feet ? feet.clone().setY(feet.y + height) : new Vector3()
  }

  private walk(pot: PotView, dt: number): void {
    const { walker } = this
    walker.look()
    walker.move(dt)
    if (walker.feet.y < OUT_OF_MAP) this.placeMe(pot)
    // Distance adds up only on the floor and above speed 1, so neither jumps nor tiny shuffles
    // make steps.
    if (walker.onFloor && walker.speed > 1 && (this.walked += walker.speed * dt) >= STRIDE) {
      this.walked = 0
      partySynth.fxs.step()
    }
    if (this.poseBeat.due(dt)) this.robots.cast.poses.send(walker.pose())
  }

  /**
   * Drops the spectator camera once the user plays again, so the next spell of watching begins
   * with a new one at OVERVIEW. It is created only when first needed.
   */
  private placeCamera(pot: PotView, dt: number): void {
    if (this.player) {
      this.spectator?.dispose()
      this.spectator = undefined
      return this.walker.placeCamera(this.camera)
    }
    const candidates = this.robots.others(pot).map(({ id, bot }) => ({ id, obj: bot.root }))
    this.spectator ??= new SpectatorCamera(OVERVIEW, this.map.solids.clip)
    this.spectator.update(dt, this.ctx.core.input, this.camera, candidates)
  }

  private exposeHooks(): void {
    const { walker, robots, map } = this
    const { scope } = this.ctx
    // Evaluated at each call, so the hooks see the current round; before the first pot the list is
    // empty.
    const others = () => (this.last ? robots.others(this.last) : [])
    scope.expose('__ptCam', () => walker.yaw)
    scope.expose('__ptThrow', () => others()[0] && this.thrower.throwAt(others()[0]))
    scope.expose('__ptPeers', () => others().map(({ feet }) => [feet.x, feet.z]))
    scope.expose('__ptPot', {
      to: (x: number, z: number, yaw: number, pitch = SPAWN_PITCH) => walker.place({ x, z, yaw }, pitch),
      state: () => ({
        crouch: walker.crouch,
        crouchK: walker.crouchK,
        tags: Object.fromEntries(others().map(({ id, tag }) => [id, tag?.visible])),
        cover: map.cover.map(({ center, radius }) => [center.x, center.z, radius]),
      }),
    })
  }
}
