/*
 * Turns the user's keys into steps of the walker and requests to the server. The key handler only
 * records the order of the direction keys, and `drive` does the rest each frame. It walks first,
 * because the bomb that was met, the new facing and the cell reached all feed the requests after
 * it. Kicks, bombs and acts are spaced out by `mayAsk`, while positions follow a beat of their
 * own.
 */
import { round2 } from '#shared/numbers.ts'
import { bomberSpeed } from '#shared/party/bomber-rules.ts'
import { type BomberPlayer, type BomberView, curseOn } from '#shared/party/views/bomber.ts'
import { every } from '../../core/blocks/every.ts'
import { takeGameKeys } from '../../core/blocks/game-keys.ts'
import type { ModeContext } from '../../core/mode.ts'
import { bomberAct, bomberKick, sendBomberPos } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { BOMBER_KEY_DIRS, type Direction, type GridWalker } from './grid-walker.ts'

const BOMBER_REPORT_MS = 220
const BOMB_GAP_MS = 160
const ACT_GAP_MS = 200
const KICK_GAP_MS = 400

/** The user's keys: they walk the robot at once, and ask the server for everything else. */
export class Controls {
  private readonly ctx: ModeContext
  private readonly layBomb: (cell: GridWalker['cell']) => unknown
  /** Direction keys, the newest last. */
  private order: string[] = []
  private readonly askedAt = new Map<string, number>()
  private readonly reportBeat = every(BOMBER_REPORT_MS)
  private lastCell = -1

  constructor(ctx: ModeContext, layBomb: (cell: GridWalker['cell']) => unknown) {
    this.ctx = ctx
    this.layBomb = layBomb
    takeGameKeys(ctx, ({ code, repeat }) => {
      // A repeat must not make an older key the newest. One for a key not yet listed is let in, as
      // when it was already down before this handler was set.
      if (!(code in BOMBER_KEY_DIRS) || (repeat && this.order.includes(code))) return
      this.order = [...this.order.filter((older) => older !== code), code]
    })
  }

  /** One frame of play. Gives the speed at which the robot walks, 0 while it stands. */
  drive(walker: GridWalker, v: BomberView, me: BomberPlayer, dt: number): number {
    const { input } = this.ctx.core
    const now = this.ctx.serverNow()
    const curse = curseOn(me, now)
    const direction = this.direction(curse === 'inv')
    const speed = direction ? bomberSpeed(me.sp, curse) : 0
    const bomb = direction && walker.walk({ v, me, now }, direction, speed * dt)
    this.report(walker, v.w, dt)

    const [dx, dy] = walker.face
    // The gap is kept for each bomb, so kicking one does not hold back a kick at another.
    if (bomb && me.kick && !bomb.slide && this.mayAsk(`kick ${bomb.id}`, KICK_GAP_MS)) {
      partySynth.fxs.kickB()
      void bomberKick({ id: bomb.id, dx, dy })
    }
    if (input.hit('Space') && this.mayAsk('bomb', BOMB_GAP_MS)) this.layBomb(walker.cell)
    if ((input.hit('KeyE') || input.hit('Enter')) && this.mayAsk('act', ACT_GAP_MS)) {
      if (me.glove) partySynth.fxs.whoosh()
      void bomberAct({ dx, dy })
    }
    return speed
  }

  private direction(reversed: boolean): Direction | undefined {
    // Released keys stay listed and are passed over here. With A and then W held, W wins, and
    // letting go of W falls back to A.
    const code = this.order.findLast((key) => this.ctx.core.input.held(key))
    if (!code) return undefined
    const [dx, dy] = BOMBER_KEY_DIRS[code]
    // Subtracting from 0 avoids the `-0` that a plain minus would give.
    return reversed ? [0 - dx, 0 - dy] : [dx, dy]
  }

  private report({ pos, cell: { x, y } }: GridWalker, columns: number, dt: number): void {
    const cell = y * columns + x
    // `due` stands first so that it gets every frame's `dt`. A change of cell is reported at once,
    // without waiting for the beat.
    if (!this.reportBeat.due(dt) && cell === this.lastCell) return
    this.reportBeat.restart()
    this.lastCell = cell
    void sendBomberPos({ x: round2(pos.x), y: round2(pos.y) })
  }

  private mayAsk(what: string, gapMs: number): boolean {
    const now = this.ctx.serverNow()
    // A refused request leaves the old time in place, so asking again and again does not lengthen
    // the wait.
    if (now - (this.askedAt.get(what) ?? -Infinity) < gapMs) return false
    this.askedAt.set(what, now)
    return true
  }
}
