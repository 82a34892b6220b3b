import { Color, DirectionalLight, HemisphereLight, MathUtils, PerspectiveCamera, Scene, Vector3 } from 'three'
import type { PartyView } from '#shared/party/views.ts'
import { BOMBER_RULES } from '#shared/party/bomber-rules.ts'
import { type BomberBomb, type BomberPlayer, type BomberView, curseOn } from '#shared/party/views/bomber.ts'
import { type Actor, type Cast, createCast } from '../../core/blocks/cast.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { every } from '../../core/blocks/every.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { easing, lerpAngle } from '../../core/motion.ts'
import { showBanner } from '../../hud/store.ts'
import { dropBomberBomb } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { discard } from '../../core/models.ts'
import { Board } from './board.ts'
import { Bombs } from './bombs.ts'
import { Controls } from './controls.ts'
import { Flames } from './flames.ts'
import { GridWalker, suddenCells } from './grid-walker.ts'
import { announceGains, CLOSING_TEXT, winnerText } from './news.ts'
import { Pickups } from './pickups.ts'

const BOMBER_ROBOT_SCALE = 0.76
const BOMBER_POSE_MS = 66
/** From so far above, a name of the usual size can't be read. */
const TAG_SCALE = 2.6
const FULL_SPEED = 6
const BODY_GONE_S = 1.5
const CAMERA_TARGET = new Vector3(0, 0, 0.35)
const CAMERA_SIDE = new Vector3(0, 1, 0.5).normalize()
/** The stage's bar and the HUD's top row, under which no cell may lie. */
const HUD_TOP_PX = 56
const DEATH_SMOKE = { color: '#524d58', color2: '#847e8c', size: 0.5, grow: 2.4, life: 1.2, drag: 1.5 }
const CURSE_SPARK = {
  v: new Vector3(0, 0.8, 0),
  spread: 0.4,
  color: '#a855f7',
  color2: '#4ade80',
  size: 0.14,
  life: 0.5,
}

interface Fate {
  /** Seconds since it was blown up. */
  dead: number | null
}

/** A bomb that the user has just laid, and the server hasn't shown yet. */
interface LaidBomb extends BomberBomb {
  isAnswered?: true
}

const liesAt =
  ({ x, y }: { x: number; y: number }) =>
  (bomb: BomberBomb) =>
    bomb.x === x && bomb.y === y

/** What is built anew for each round. */
interface Round {
  number: number
  board: Board
  walker: GridWalker
  laid: readonly LaidBomb[]
  /** The ids of the user's own, as the server names them. */
  mine: Set<string>
  /** Cells that have had their turn to close. */
  closed: number
}

function addLights(scene: Scene, shadows: boolean): void {
  const sun = new DirectionalLight('#fff', 1.35)
  sun.position.set(-6, 16, 9)
  sun.castShadow = shadows
  sun.shadow.mapSize.set(2048, 2048)
  sun.shadow.bias = -0.0008
  Object.assign(sun.shadow.camera, { left: -11, right: 11, top: 11, bottom: -11, near: 1, far: 50 })
  scene.add(sun, new HemisphereLight('#fff4e0', '#3a4a34', 0.95))
}

export class BomberMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(26, 1, 0.1, 300)
  round?: Round

  private readonly ctx: ModeContext
  private readonly fx: Effects
  private readonly cast: Cast<Fate>
  private readonly controls: Controls
  private readonly pickups = new Pickups()
  readonly bombs = new Bombs()
  private readonly flames = new Flames()
  private readonly seenBlasts = new Set<string>()
  private readonly poseBeat = every(BOMBER_POSE_MS)
  private phase?: BomberView['phase']
  /** The user's record in the last view. */
  private stats?: BomberPlayer
  private time = 0

  constructor(ctx: ModeContext) {
    this.ctx = ctx
    this.scene.background = new Color('#12301f')
    this.scene.environmentIntensity = 0.18
    addLights(this.scene, ctx.core.hi)
    this.scene.add(this.pickups.group, this.bombs.group, this.flames.group)
    this.fx = createEffects(ctx, this.scene, { sparks: [900, 0.25], dust: [300, 0.1], confetti: 240 })
    this.cast = createCast<Fate>(ctx, this.scene, {
      dress({ root }) {
        const tag = root.getObjectByName('tag')!
        tag.scale.multiplyScalar(TAG_SCALE)
        tag.position.y += 1
        return { dead: null }
      },
    })
    this.controls = new Controls(ctx, (cell) => this.layBomb(cell))
  }

  wantsLock(): boolean {
    return false
  }

  view({ bomber: v }: PartyView): void {
    if (!v) return
    const now = this.ctx.serverNow()
    const isSame = this.round?.number === v.round && this.round.board.w === v.w && this.round.board.h === v.h
    const round = (this.round = isSame ? this.round! : this.beginRound(v))
    const { board, walker } = round
    board.applyGrid(v.grid)
    this.pickups.sync(v.items, board)
    const own = v.bombs.filter((bomb) => round.laid.some(liesAt(bomb)))
    for (const { id } of own) round.mine.add(id)
    // A view that comes after the answer tells whether it lies there.
    round.laid = round.laid.filter((bomb) => !bomb.isAnswered && !own.some(liesAt(bomb)))
    const added = this.showBombs(v, round)
    if (added.some((bomb) => !own.includes(bomb))) partySynth.fxs.plop()
    for (const bomb of v.bombs) if (bomb.fly || added.includes(bomb)) walker.meet(bomb)
    for (const { id, c } of v.blasts) {
      if (!this.seenBlasts.has(id)) this.flames.boomFx(c, board, this.fx, now)
      this.seenBlasts.add(id)
    }
    for (const actor of this.cast.actors.values())
      if (v.players[actor.id]?.alive === false && actor.dead === null) this.blowUp(actor)

    const me: BomberPlayer | undefined = v.players[this.ctx.me]
    if (v.phase === 'play' && this.stats && me) announceGains(this.stats, me)
    this.stats = me
    if (v.phase !== this.phase) this.enterPhase(v, round)
  }

  update(dt: number): void {
    this.time += dt
    const v = this.ctx.view()?.bomber
    const { round, time } = this
    if (!v || !round) return
    const now = this.ctx.serverNow()
    for (const actor of this.cast.actors.values()) this.showRobot(actor, v, round, dt)
    this.bombs.update([...v.bombs, ...round.laid], round.board, this.fx, now, time, dt)
    this.flames.update(now, time)
    this.pickups.update(time, dt)
    if (v.phase === 'play') this.closeIn(v, round)
    if (round.closed) round.board.closeWalls(round.closed, now - v.sdAt)
    this.placeCamera(round.board)
    this.fx.update(dt, this.camera)
  }

  dispose(): void {
    disposeScene(this.scene)
  }

  private beginRound(v: BomberView): Round {
    const { ctx, cast } = this
    const board = new Board(v.w, v.h, this.fx, ctx.core.hi)
    this.scene.add(board.group)
    if (this.round) {
      // The new board takes over the old one's shaders, which would else go with it.
      ctx.core.renderer.compile(this.scene, this.camera)
      discard(this.round.board.group)
    }
    this.pickups.sync([], board)
    this.bombs.sync([], board, 0)
    for (const id of Object.keys(v.spawns)) {
      const { bot } = Object.assign(cast.botOf(id), { dead: null })
      bot.setCharred(false)
      bot.root.scale.setScalar(BOMBER_ROBOT_SCALE)
    }
    cast.toSpawns((id) => (id in v.spawns ? board.atCell(v.spawns[id]) : null))
    this.stats = v.players[ctx.me]
    showBanner(`Rodada ${v.round} de ${v.rounds}`, 'info', 2200, 'Espaço põe bomba. Último de pé ganha!')
    return {
      number: v.round,
      board,
      walker: new GridWalker(v, v.spawns[ctx.me] ?? 0),
      laid: [],
      mine: new Set(),
      closed: 0,
    }
  }

  /** Gives the new ones. */
  private showBombs({ bombs }: BomberView, { laid, board }: Round): BomberBomb[] {
    return this.bombs.sync([...bombs, ...laid], board, this.ctx.serverNow())
  }

  /** Shown at once, where the user seems to have one left: the server decides. */
  private async layBomb(cell: GridWalker['cell']): Promise<void> {
    const { ctx } = this
    const round = this.round!
    const v = ctx.view()!.bomber!
    const bomb: LaidBomb = {
      id: `laid ${cell.x} ${cell.y}`,
      ...cell,
      at: ctx.serverNow(),
      fuse: BOMBER_RULES.FUSE_MS,
    }
    const own = [...v.bombs.filter(({ id }) => round.mine.has(id)), ...round.laid]
    if (own.length < v.players[ctx.me].b && ![...v.bombs, ...round.laid].some(liesAt(cell))) {
      round.laid = [...round.laid, bomb]
      this.showBombs(v, round)
      partySynth.fxs.plop()
    }
    const refusal = await dropBomberBomb(cell)
    bomb.isAnswered = true
    if (refusal === null || this.round !== round) return
    round.laid = round.laid.filter((other) => other !== bomb)
    this.showBombs(ctx.view()?.bomber ?? v, round)
  }

  private blowUp(actor: Actor<Fate>): void {
    actor.dead = 0
    actor.bot.setCharred(true)
    this.fx.dust.burst(actor.bot.root.position.clone().setY(0.6), 18, 1.6, DEATH_SMOKE)
    if (actor.id === this.ctx.me) showBanner('Você explodiu!', 'bad', 1800, 'Agora é torcer')
  }

  private enterPhase(v: BomberView, round: Round): void {
    this.phase = v.phase
    if (v.phase === 'play') {
      partySynth.fxs.go()
      showBanner('JÁ!', 'good', 900)
    } else if (v.phase === 'over') {
      round.closed = suddenCells(v, this.ctx.serverNow())
      const { x, y } = round.walker.pos
      const hasWon = v.winner === this.ctx.me
      if (hasWon) this.fx.confetti.burst(round.board.at(x, y, 3), 140, 5, 6)
      partySynth.fxs[hasWon ? 'fanfare' : 'coin']()
      showBanner(winnerText(v.winner), 'info', 2600)
    }
  }

  private closeIn(v: BomberView, round: Round): void {
    const wasOpen = !round.closed
    round.closed = Math.max(round.closed, suddenCells(v, this.ctx.serverNow()))
    if (!wasOpen || !round.closed) return
    partySynth.fxs.whistle()
    showBanner(CLOSING_TEXT, 'hot', 2200, 'As paredes estão caindo')
  }

  private showRobot(actor: Actor<Fate>, v: BomberView, round: Round, dt: number): void {
    const { id, bot } = actor
    const { root } = bot
    const player: BomberPlayer | undefined = v.players[id]
    if (actor.dead !== null) {
      const seconds = (actor.dead += dt)
      root.rotation.y += 10 * Math.max(0, 1 - seconds) * dt
      root.scale.setScalar(BOMBER_ROBOT_SCALE * MathUtils.clamp(1 - 1.6 * (seconds - 0.8), 0.01, 1))
      root.visible = seconds < BODY_GONE_S
      if (root.visible) bot.animate(dt, {})
      return
    }
    const now = this.ctx.serverNow()
    root.visible = Boolean(player) && !(player.inv > now && Math.floor(this.time * 12) % 2)
    if (!player) return

    const isMe = id === this.ctx.me
    const speed = isMe ? this.moveMe(actor, v, round, dt) : this.follow(actor, v, round.board, dt)
    const isCursed = curseOn(player, now) !== null
    bot.setExpr(isCursed ? 'scared' : isMe ? 'focus' : 'idle')
    bot.animate(dt, { speed })
    if (isCursed && Math.random() < 0.25)
      this.fx.sparks.emit({ ...CURSE_SPARK, p: root.position.clone().setY(1.2) })
  }

  /** Gives how much the robot walks. */
  private moveMe({ id, bot: { root } }: Actor, v: BomberView, { board, walker }: Round, dt: number): number {
    const speed = v.phase === 'play' ? this.controls.drive(walker, v, v.players[id], dt) : 0
    const { x, y } = walker.pos
    board.at(x, y, 0, root.position)
    if (speed) root.rotation.y = lerpAngle(root.rotation.y, Math.atan2(...walker.face), easing(18, dt))
    if (this.poseBeat.due(dt))
      this.cast.poses.send({ x, y: 0, z: y, r: root.rotation.y, p: 0, m: speed ? 1 : 0, a: false })
    return Math.min(1, speed / FULL_SPEED)
  }

  private follow(actor: Actor, { phase }: BomberView, board: Board, dt: number): number {
    // Before the start, a pose can only be a straggler from the last round.
    if (phase === 'ready') this.cast.poses.reset()
    const pose = this.cast.follow(actor, dt)
    if (pose) board.at(pose.x, pose.z, 0, actor.bot.root.position)
    return pose && phase === 'play' ? pose.m : 0
  }

  /** The whole board with its border fits, whatever the stage's shape. */
  private placeCamera({ w, h }: Board): void {
    const { camera } = this
    const slope = Math.tan(MathUtils.degToRad(camera.fov / 2))
    const covered = Math.min(0.2, HUD_TOP_PX / this.ctx.core.h)
    const across = (w / 2 + 1.4) / (slope * camera.aspect)
    const deep = ((h / 2 + 1.6) * 1.06) / (slope * (1 - covered))
    camera.position.copy(CAMERA_TARGET).addScaledVector(CAMERA_SIDE, Math.max(across, deep) + 1)
    camera.lookAt(CAMERA_TARGET)
    camera.rotateX(Math.atan(slope * covered))
  }
}
