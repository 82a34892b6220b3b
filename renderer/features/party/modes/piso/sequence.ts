import { advanceSequence, floorTileCenter } from '#shared/party/floor-rules.ts'
import { type PisoView, UNLIT } from '#shared/party/views/floor.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { setPartyHud, showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'

/** A report takes no more. */
const TRAIL_LENGTH = 12

/** The user's way through a sequence of colours. The server counts the same steps from the reports. */
export class Sequence {
  prog = 0
  private readonly fx: Effects
  private tile: number | null = null
  private visits = 0
  private trail: number[] = []

  constructor(fx: Effects) {
    this.fx = fx
  }

  /** For a report. */
  get steps(): { n?: number; t?: number[] } {
    return this.visits ? { n: this.visits, t: this.trail } : {}
  }

  reset(): void {
    this.tile = null
    this.visits = 0
    this.trail = []
    this.setProg(0)
  }

  /** Only a finished sequence outlasts a fall. */
  fall({ seq }: PisoView): void {
    this.tile = null
    if (this.prog < (seq?.length ?? 2)) this.setProg(0)
  }

  standOn({ seq, tiles }: PisoView, tile: number): void {
    if (!seq || !tiles || tile === this.tile) return
    this.tile = tile
    this.visits++
    this.trail = [...this.trail, tile].slice(-TRAIL_LENGTH)
    const before = this.prog
    const words = seq.map(({ w }) => w)
    this.setProg(advanceSequence(words, before, tiles[tile] ?? UNLIT))
    if (this.prog === before) return

    const complete = this.prog === seq.length
    this.flash(tile, this.prog < before ? 0xff3b4d : complete ? 0x2fd27a : 0xffffff)
    if (this.prog > before) {
      partySynth.fxs.ding(this.prog)
      if (complete) showBanner('Salvo!', 'good', 1000, 'Completou a sequência')
      return
    }
    partySynth.fxs.wrong()
    this.fx.shake.kick(0.35)
    const sub = this.prog ? 'Recomeçou (essa já conta como a 1)' : 'Recomeça do começo'
    showBanner('Cor errada!', 'bad', 900, sub)
  }

  private flash(tile: number, color: number): void {
    const at = { ...floorTileCenter(tile), y: 0.08 }
    this.fx.rings.spawn(at, color, 2.2, 0.5)
    this.fx.sparks.burst(at, 22, 4, { color, life: 0.5, size: 0.25, g: 6 })
  }

  private setProg(step: number): void {
    this.prog = step
    setPartyHud({ step })
  }
}
