import { PerspectiveCamera, Scene } from 'three'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import { type Arrangement, bothEmpty, EMPTY_PLACE, exchanged } from '#shared/party/views/room-props.ts'
import { SHELF_PHASE_MS, type ShelfView } from '#shared/party/views/shelf.ts'
import { createEffects, type Effects } from '../../core/blocks/effects.ts'
import { lastSeconds } from '../../core/blocks/last-seconds.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { isInGame } from '../../hud/players.ts'
import { setPartyHud, showBanner } from '../../hud/store.ts'
import { finishShelf, sendShelfOrder } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { fadeTo, type Highlight, pulse, WARM_GLOW } from '../room/marks.ts'
import { PlacePicker } from '../room/place-picker.ts'
import { PropStand } from '../room/prop-stand.ts'
import { keepRoomInSight } from '../../core/scenery.ts'
import { addHighlights, addHitMarks, isNiche, SHELF_SPOTS, SHELF_TARGETS, sizeAt } from './places.ts'
import { buildTheatre } from './theatre.ts'

const { SHELF_SLOTS } = PARTY_RULES
const { fxs } = partySynth

// Seconds into their phase.
const MESS_AT = 0.55
const REOPEN_AT = 1.45
const FIRST_MARK_AT = 0.8
const MARK_EVERY = 0.45
const SOLUTION_AT = 5.1

const DRAFT_AFTER_MS = 180
const SOLVED_GLOW = 0x14ff64
const DUST = { color: 0xffffff, size: 0.12, life: 0.5, drag: 3 }
const HIT_SPARKS = { color: 0x7dffa0, color2: 0xffffff, size: 0.12, life: 0.6, drag: 2 }
const DONE_SPARKS = { color: 0xffe08a, size: 0.15, life: 0.6, drag: 3 }

const near = (place: number, y: number, z: number) => SHELF_SPOTS[place].clone().add({ x: 0, y, z })

/** The user's order, by the end of its round. Who looks elsewhere for a moment comes back to a new mode. */
let draft: { endsAt: number; arr: Arrangement } | undefined

const alive = new Set<ShelfMode>()

/** For the HUD's button. */
export const shelfDone = (): void => alive.forEach((mode) => mode.done())

export class ShelfMode implements GameMode {
  readonly scene = new Scene()
  readonly camera = new PerspectiveCamera(42, 1, 0.1, 60)
  /** As this player has it now. */
  arr: Arrangement = []

  private readonly ctx: ModeContext
  private readonly curtain: ReturnType<typeof buildTheatre>
  private readonly highlights: Highlight[]
  private readonly marks: ReturnType<typeof addHitMarks>
  private readonly effects: Effects
  private readonly picker: PlacePicker
  private readonly countDown: () => void
  private readonly stand = new PropStand(this.scene, {
    spots: SHELF_SPOTS,
    sizeAt,
    yaw: 0.25,
    popIn: true,
    hop: { seconds: 0.32, lift: 0.55, forward: 0.35 },
    held: { lift: 0.14, rock: 0.25, size: 1.08 },
  })

  private shelf: ShelfView | undefined
  /** On the party's clock, so that a pause holds the mess and the marks. */
  private phaseStart = 0
  private time = 0
  /** The objects on stage are this round's pieces, and not its items. */
  private messed = false
  private sent = false
  private cancelDraft: (() => void) | undefined
  private reveal = { next: 0, hits: 0, solved: false }

  constructor(ctx: ModeContext) {
    this.ctx = ctx
    this.countDown = lastSeconds(ctx)
    this.camera.position.set(0, 1.55, 6.6)
    this.camera.lookAt(0, 1.3, 0)
    this.curtain = buildTheatre(this.scene, ctx.core.hi)
    this.highlights = addHighlights(this.scene)
    this.marks = addHitMarks(ctx, this.scene)
    this.effects = createEffects(ctx, this.scene, { sparks: [400, 0.2], dust: [200, 0.35], confetti: 300 })
    this.picker = new PlacePicker(ctx, this.camera, SHELF_TARGETS, {
      allowed: () => this.canSort(),
      mayLift: (place) => this.arr[place] !== EMPTY_PLACE,
      exchange: (one, other) => this.swap(one, other),
    })
    alive.add(this)
  }

  wantsLock = () => false

  private canSort(): boolean {
    const { shelf, ctx } = this
    const view = ctx.view()
    return (
      shelf?.phase === 'sort' &&
      this.messed &&
      !this.sent &&
      !!view &&
      isInGame(view, ctx.me) &&
      !shelf.done.includes(ctx.me)
    )
  }

  view({ shelf, endsAt }: PartyView): void {
    if (!shelf) return
    const before = this.shelf
    this.shelf = shelf
    if (shelf.phase === before?.phase && shelf.round === before.round) return
    if (shelf.round !== before?.round) this.messed = this.sent = false
    this.phaseStart = endsAt ? endsAt - SHELF_PHASE_MS[shelf.phase] : this.ctx.serverNow()
    this.reveal = { next: 0, hits: 0, solved: false }
    this.cancelDraft?.()
    this.picker.clear()
    this.marks.clear()
    this.curtain.open = shelf.phase !== 'prep' && shelf.phase !== 'mess'
    setPartyHud({ count: shelf.phase === 'reveal' ? 0 : null })

    switch (shelf.phase) {
      case 'prep':
        if (before) fxs.curtain()
        break
      case 'show':
        this.stand.build(shelf.items ?? [])
        this.arrange(shelf.items?.map((_, niche) => niche))
        fxs.curtain()
        fxs.go()
        break
      case 'mess':
        fxs.curtain()
        break
      case 'sort':
        this.showPieces(shelf, draft && draft.endsAt === endsAt ? draft.arr : shelf.start)
        if (this.canSort()) showBanner('ARRUME!', 'good', 1100, 'Clique num objeto e depois no lugar certo')
        break
      case 'reveal':
        this.showPieces(shelf, shelf.mine ?? shelf.start)
    }
  }

  private showPieces({ pieces }: ShelfView, arrangement: Arrangement | undefined): void {
    if (!pieces || !arrangement) return
    if (!this.messed) this.stand.build(pieces)
    this.messed = true
    this.arrange(arrangement)
  }

  private arrange(arrangement: Arrangement = []): void {
    this.arr = arrangement
    this.stand.arrange(arrangement, true)
  }

  private swap(one: number, other: number): void {
    if (one === other || bothEmpty(this.arr, one, other)) return
    this.arrange(exchanged(this.arr, one, other))
    draft = { endsAt: this.ctx.view()?.endsAt ?? 0, arr: this.arr }
    fxs.swap()
    for (const place of [one, other]) this.effects.dust.burst(near(place, 0.3, 0.2), 8, 1.2, DUST)
    this.cancelDraft?.()
    this.cancelDraft = this.ctx.scope.after(DRAFT_AFTER_MS, () => sendShelfOrder(this.arr))
  }

  async done(): Promise<void> {
    if (!this.canSort()) return
    this.sent = true
    this.picker.clear()
    this.cancelDraft?.()
    fxs.lock()
    showBanner('Pronto!', 'good', 900)
    this.effects.sparks.burst({ x: 0, y: 1.4, z: 0.6 }, 40, 4, DONE_SPARKS)
    const { shelf } = this
    const refusal = await finishShelf(this.arr)
    if (!refusal || this.shelf?.phase !== 'sort' || this.shelf.round !== shelf?.round) return
    this.sent = false
    showBanner(refusal, 'bad', 1400)
  }

  update(dt: number): void {
    const { shelf, ctx } = this
    const age = (ctx.serverNow() - this.phaseStart) / 1000
    this.time += dt
    if (shelf?.phase === 'mess') this.playMess(shelf, age)
    if (shelf?.phase === 'reveal' && shelf.key) this.playReveal(shelf.key, age)
    if (this.canSort()) {
      this.countDown()
      if (ctx.core.input.hit('Enter')) void this.done()
    }
    keepRoomInSight(this.camera)
    this.curtain.update(dt, this.time)
    this.stand.update(dt, this.time, this.picker.selected)
    this.marks.update(dt)
    this.highlights.forEach((glow, place) => {
      glow.material.color.set(this.reveal.solved ? SOLVED_GLOW : WARM_GLOW)
      fadeTo(glow, this.glowAt(place), dt)
    })
    this.picker.showCursor()
    this.effects.update(dt)
  }

  private playMess(shelf: ShelfView, age: number): void {
    if (age > MESS_AT && !this.messed && shelf.pieces && shelf.start) {
      this.showPieces(shelf, shelf.start)
      this.curtain.shake = 1
      fxs.rustle()
    }
    this.curtain.open = age > REOPEN_AT
  }

  private playReveal(key: number[], age: number): void {
    const { reveal } = this
    if (reveal.solved) return
    if (age > SOLUTION_AT) {
      reveal.solved = true
      this.marks.clear()
      this.arrange(SHELF_SPOTS.map((_, place) => key.indexOf(place)))
      fxs.swap()
      return fxs.pop()
    }
    while (reveal.next < SHELF_SLOTS && age > FIRST_MARK_AT + MARK_EVERY * reveal.next) {
      const niche = reveal.next++
      this.mark(niche, key[this.arr[niche]] === niche)
    }
  }

  private mark(niche: number, isRight: boolean): void {
    this.marks.show(niche, isRight)
    if (!isRight) return fxs.wrong()
    setPartyHud({ count: ++this.reveal.hits })
    fxs.point()
    this.effects.sparks.burst(near(niche, 0.4, 0.3), 22, 2.5, HIT_SPARKS)
    if (this.reveal.hits === SHELF_SLOTS) this.effects.confetti.burst({ x: 0, y: 2.2, z: 1 }, 140, 4, 5)
  }

  private glowAt(place: number): number {
    const { selected, hovered } = this.picker
    if (this.shelf?.phase === 'show') return isNiche(place) ? pulse(this.time, 0.16, 0.06, 4) : 0
    if (this.reveal.solved) return isNiche(place) ? 0.28 : 0
    if (!this.canSort()) return 0
    if (place === selected) return pulse(this.time, 0.5, 0.15)
    if (place === hovered) return 0.32
    return selected !== null && this.arr[place] === EMPTY_PLACE ? pulse(this.time, 0.12, 0.05) : 0
  }

  dispose(): void {
    alive.delete(this)
    disposeScene(this.scene)
  }
}
