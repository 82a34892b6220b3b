import { PerspectiveCamera, Scene } from 'three'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import { CRIME_FULL_POINTS, type CrimeView } from '#shared/party/views/crime.ts'
import { type Arrangement, exchanged } from '#shared/party/views/room-props.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { lastSeconds } from '../../core/blocks/last-seconds.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { between, damp } from '../../core/motion.ts'
import { showBanner } from '../../hud/store.ts'
import { crimeMove, crimeSwap } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { pulse } from '../room/marks.ts'
import { PlacePicker } from '../room/place-picker.ts'
import { PropStand } from '../room/prop-stand.ts'
import { keepRoomInSight } from '../../core/scenery.ts'
import { addPlaceMarks, CRIME_SLOT_SPOTS, CRIME_TARGETS, type PlaceState, PROP_SIZE } from './places.ts'
import { announcePhase, type CrimeRole, crimeRole } from './roles.ts'
import { buildCrimeRoom } from './room.ts'

const { CRIME_SWAPS, CRIME_MOVES } = PARTY_RULES
const { fxs } = partySynth

const SOLUTION_AFTER_MS = 1600
const DIM_LIGHT = 0.15
const DUST = { color: 0xffffff, size: 0.12, life: 0.5, drag: 3 }
const CHECK_SPARKS = { color: 0x22c55e, color2: 0xeafff1, size: 0.1, life: 0.5, drag: 3 }

export class CrimeSceneMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(46, 1, 0.1, 60)
  /** What stands in the room; ahead of the server while an exchange is on its way. */
  board: Arrangement = []

  private readonly ctx: ModeContext
  private readonly setLight: (level: number) => void
  private readonly places: ReturnType<typeof addPlaceMarks>
  private readonly effects: Effects
  private readonly picker: PlacePicker
  private readonly countDown: () => void
  private readonly stand = new PropStand(this.scene, {
    spots: CRIME_SLOT_SPOTS,
    sizeAt: () => PROP_SIZE,
    yaw: 0.3,
    hop: { seconds: 0.38, lift: 0.7, forward: 0.4 },
    held: { lift: 0.16, rock: 0.3, size: 1.1 },
  })
  private readonly placeState: PlaceState = {
    glow: 0,
    guilty: false,
    selected: false,
    pair: -1,
    checked: false,
  }

  private crime: CrimeView | undefined
  private role: CrimeRole = 'watcher'
  /** On the party's clock, so that a pause holds the reveal. */
  private phaseStart = 0
  private time = 0
  private light = DIM_LIGHT
  private rustleIn = 0
  /** The exchange that waits for its answer. A new phase forgets it, so that a late answer moves nothing. */
  private pending: Promise<unknown> | null = null
  private solved = false

  constructor(ctx: ModeContext) {
    this.ctx = ctx
    this.countDown = lastSeconds(ctx)
    this.camera.position.set(0, 2.7, 8.4)
    this.camera.lookAt(0, 1.3, -0.4)
    this.setLight = buildCrimeRoom(this.scene, ctx.core.hi)
    this.places = addPlaceMarks(ctx, this.scene)
    this.effects = createEffects(ctx, this.scene, { sparks: [400, 0.2], dust: [240, 0.35], confetti: 220 })
    this.picker = new PlacePicker(ctx, this.camera, CRIME_TARGETS, {
      allowed: () => this.canAct(),
      mayLift: (place) => !this.refusesUsed(place),
      exchange: (one, other) => this.swap(one, other),
    })
    ctx.scope.onEnd(() => (this.pending = null))
    ctx.scope.expose('__ptCrime', {
      swap: (one: number, other: number) => this.swap(one, other),
      board: () => [...this.board],
      marks: () => this.places.filter(({ marker }) => marker.material.opacity > 0.5).length,
    })
  }

  wantsLock = () => false

  private canAct(): boolean {
    const { crime, role } = this
    if (!crime || this.pending) return false
    if (crime.phase === 'hide') return role === 'villain' && (crime.swaps?.length ?? 0) < CRIME_SWAPS
    return crime.phase === 'guess' && role === 'detective' && (crime.moves?.[this.ctx.me] ?? 0) < CRIME_MOVES
  }

  private pairOf(place: number): number {
    return this.crime?.swaps?.findIndex((pair) => pair.includes(place)) ?? -1
  }

  private isUsedUp(place: number): boolean {
    return this.crime?.phase === 'hide' && this.role === 'villain' && this.pairOf(place) >= 0
  }

  private refusesUsed(place: number): boolean {
    const isUsed = this.isUsedUp(place)
    if (isUsed) showBanner('Essa já foi trocada', 'bad', 900)
    return isUsed
  }

  view(v: PartyView): void {
    const { crime } = v
    if (!crime) return
    const before = this.crime
    const newRound = crime.round !== before?.round
    const newPhase = newRound || crime.phase !== before?.phase
    this.crime = crime
    this.role = crimeRole(v, crime, this.ctx.me)
    if (newRound) this.stand.build(crime.items)
    if (newPhase) this.enterPhase(crime)
    else if (crime.phase === 'guess') this.cheerNewChecks(crime.ok ?? [], before?.ok ?? [])

    if (crime.phase === 'reveal') {
      if (newPhase) this.arrange(crime.mine ?? crime.board ?? this.board, false)
    } else if (crime.board) {
      if (!this.pending) this.arrange(crime.board, !newPhase)
    } else if (crime.phase === 'hide') this.stand.hide()
  }

  private enterPhase(crime: CrimeView): void {
    this.phaseStart = this.ctx.serverNow()
    this.solved = false
    this.pending = null
    this.picker.clear()
    if (crime.phase === 'prep') this.stand.hide()
    announcePhase(crime, this.role, this.ctx.name(crime.villain))
  }

  private cheerNewChecks(now: number[], before: number[]): void {
    const fresh = now.filter((place) => !before.includes(place))
    if (fresh.length) fxs.point()
    for (const place of fresh)
      this.effects.sparks.burst(this.places[place].check.position, 18, 2, CHECK_SPARKS)
  }

  private arrange(board: Arrangement, animated: boolean): void {
    this.board = board
    this.stand.arrange(board, animated)
  }

  private async swap(one: number, other: number): Promise<void> {
    if (!this.crime || one === other) return
    if (this.refusesUsed(one) || this.refusesUsed(other)) return fxs.wrong()
    const { board: before, crime: seen } = this
    this.arrange(exchanged(before, one, other), true)
    fxs.swap()
    for (const place of [one, other])
      this.effects.dust.burst(CRIME_SLOT_SPOTS[place].clone().add({ x: 0, y: 0.35, z: 0.2 }), 10, 1.4, DUST)

    const request = (this.pending = (this.crime.phase === 'hide' ? crimeSwap : crimeMove)(one, other))
    const answer = await request
    if (this.pending !== request) return
    this.pending = null
    if (typeof answer === 'string') showBanner(answer, 'bad', 1400)
    // The answer has overtaken its view: going by the old one, the objects would hop back and forth.
    else if (this.crime === seen) return
    this.arrange(this.crime.board ?? before, true)
  }

  update(dt: number): void {
    const { crime, ctx } = this
    const phase = crime?.phase
    this.time += dt
    if (phase === 'reveal' && !this.solved && ctx.serverNow() - this.phaseStart > SOLUTION_AFTER_MS)
      this.showSolution(crime!)
    if (phase === 'hide' && this.role !== 'villain' && (this.rustleIn -= dt) <= 0) {
      this.rustleIn = between(1.3, 3.1)
      fxs.rustle()
    }
    if (phase === 'look' || phase === 'guess') this.countDown()

    this.light = damp(this.light, this.wantedLight(), 5, dt)
    this.setLight(this.light)
    keepRoomInSight(this.camera)
    this.stand.update(dt, this.time, this.canAct() ? this.picker.selected : null)
    this.places.forEach((marks, place) => marks.update(dt, this.time, this.stateOf(place)))
    this.picker.showCursor()
    this.effects.update(dt)
  }

  private showSolution({ board, res }: CrimeView): void {
    if (!board) return
    this.solved = true
    if (board.some((piece, place) => piece !== this.board[place])) fxs.swap()
    this.arrange(board, true)
    if (this.role !== 'detective') return
    const points = res?.[this.ctx.me] ?? 0
    if (points < CRIME_FULL_POINTS) return points ? fxs.point() : fxs.wrong()
    this.effects.confetti.burst({ x: 0, y: 2.5, z: 0 }, 140, 4, 5)
    fxs.fanfare()
  }

  private wantedLight(): number {
    const phase = this.crime?.phase ?? 'prep'
    if (phase === 'hide') return this.role === 'villain' ? 0.55 : 0.05
    return phase === 'prep' ? DIM_LIGHT : 1
  }

  private stateOf(place: number): PlaceState {
    const { crime, time, placeState: state } = this
    const acting = this.canAct()
    state.pair = this.solved ? this.pairOf(place) : -1
    state.guilty = state.pair >= 0 || this.isUsedUp(place)
    state.selected = acting && place === this.picker.selected
    state.checked = (crime?.phase === 'guess' || crime?.phase === 'reveal') && !!crime.ok?.includes(place)
    if (state.guilty) state.glow = this.solved ? pulse(time, 0.55, 0.15) : 0.45
    else if (state.selected) state.glow = pulse(time, 0.7, 0.15)
    else if (acting && place === this.picker.hovered) state.glow = 0.4
    else state.glow = crime?.phase === 'look' ? pulse(time + place, 0.1, 0.05, 3) : 0
    return state
  }

  dispose(): void {
    disposeScene(this.scene)
  }
}
