import type { BombaView } from '#shared/party/views/bomb.ts'
import type { Actor } from '../../core/blocks/cast.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { between, damp, easing, lerpAngle } from '../../core/motion.ts'
import type { Expression, Robot } from '../../robot/robot.ts'
import { partySynth } from '../../sound/synth.ts'
import { BOMB_SOOT_COLOR, CHAR_AFTER_S } from './explosion.ts'
import { hasLives, nameLift, targetOf, waitingPlace } from './places.ts'

const BOMB_WALK_SPEED = 2.6
const CHEER_AFTER_S = 2.2
const RISING = { x: 0, y: 0.7, z: 0 }

const dampAngle = (from: number, to: number, dt: number) => lerpAngle(from, to, easing(10, dt))

export function newSeat(bot: Robot, id: string, bomba: BombaView) {
  const { x, z } = waitingPlace(bomba, id)
  bot.root.position.set(x, 0, z)
  // It turns first and then tips over.
  bot.root.rotation.order = 'YXZ'
  const tag = bot.root.getObjectByName('tag')!
  return {
    tag,
    tagY: tag.position.y,
    /** 0 stands, 1 lies on its back. */
    lie: 0,
    /** Seconds: of the pressing pose, and to the next smoke, sparks and change of mood. */
    push: 0,
    puff: 0,
    spark: 0,
    mood: between(0, 2),
    moodK: 'tense' as Expression,
  }
}
export type Seating = ReturnType<typeof newSeat>
type BombSeat = Actor<Seating>

interface Moment {
  bomba: BombaView
  /** Who belongs at the table. */
  hot: string | null
  /** Seconds since the last explosion. */
  boomAge: number
  fx: Effects
  dt: number
}

export function updateSeat(seat: BombSeat, moment: Moment): void {
  const { id, bot } = seat
  const { bomba, hot, boomAge, dt } = moment
  const isVictim = bomba.phase === 'boom' && bomba.victim === id
  const isOut = !isVictim && !hasLives(bomba, id)
  const walks = walk(seat, targetOf(id, bomba, hot), isOut, dt)
  seat.tag.position.y = seat.tagY + (id === hot ? 0 : nameLift(bomba, id))

  const charred = isVictim ? boomAge >= CHAR_AFTER_S : isOut
  if (charred !== bot.charred) bot.setCharred(charred)
  if (!charred) bot.setDamage(Math.min(1, bomba.max - (bomba.lives[id] ?? 0)))
  if ((seat.mood -= dt) <= 0) {
    seat.mood = between(1.2, 3.4)
    seat.moodK = Math.random() < 0.55 ? 'tense' : 'scared'
  }
  bot.setExpr(charred ? 'dead' : isVictim ? 'scared' : expressionOf(seat, moment))
  bot.animate(dt, { speed: walks && !isVictim ? 0.55 : 0, aim: seat.push > 0, look: id === hot ? 0.35 : 0 })
  seat.push -= dt
  if (charred || bot.dmg > 0) smoulder(seat, moment)
}

function expressionOf({ id, moodK }: BombSeat, { bomba: { phase, prev }, hot, boomAge }: Moment): Expression {
  if (id === hot && phase === 'run') return 'hot'
  if (id === hot && phase === 'wait') return 'scared'
  const relieved = (phase === 'pass' && id === prev) || (phase === 'boom' && boomAge > CHEER_AFTER_S)
  return relieved ? 'happy' : moodK
}

/** True while it is on its way. */
function walk(seat: BombSeat, target: { x: number; z: number }, liesDown: boolean, dt: number): boolean {
  const { position, rotation } = seat.bot.root
  const [dx, dz] = [target.x - position.x, target.z - position.z]
  const distance = Math.hypot(dx, dz)
  const walks = distance > 0.04 && (!liesDown || seat.lie < 0.05)
  const heading = walks ? Math.atan2(dx, dz) : 0
  rotation.y = walks && liesDown ? heading : dampAngle(rotation.y, heading, dt)
  if (walks) {
    const share = Math.min(1, ((liesDown ? 0.6 : 1) * BOMB_WALK_SPEED * dt) / distance)
    position.x += dx * share
    position.z += dz * share
  }
  seat.lie = damp(seat.lie, liesDown && distance < 0.05 ? 1 : 0, 4, dt)
  position.y = 0.32 * seat.lie
  rotation.x = (-seat.lie * Math.PI) / 2
  seat.tag.visible = seat.lie < 0.5
  return walks
}

function smoulder(seat: BombSeat, { fx, dt }: Moment): void {
  const { root, charred } = seat.bot
  const { x, y, z } = root.position
  const head = { x, y: y + 1.55 * (1 - seat.lie), z: z - 1.3 * seat.lie }
  if ((seat.puff -= dt) <= 0) {
    seat.puff = charred ? 0.08 : 0.16
    const color = charred ? 0x3a3638 : BOMB_SOOT_COLOR
    fx.dust.emit({ p: head, v: RISING, color, jitter: 0.2, spread: 0.12, life: 1.4, size: 0.2, grow: 2.6 })
  }
  if (!charred || (seat.spark -= dt) > 0) return
  seat.spark = between(0.25, 1.15)
  fx.sparks.burst(head, 14, 2.2, { color: 0xffd23f, color2: 0xffffff, life: 0.4, size: 0.06, g: 7 })
  if (Math.random() < 0.4) partySynth.fxs.sizzle()
}
