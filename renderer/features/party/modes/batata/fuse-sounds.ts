/*
 * Turns the potato's state at each frame into ticks, sizzles and heartbeats, with the timers held
 * in a closure, so one game must keep calling the same function.
 */
import { PARTY_RULES } from '#shared/party/rules.ts'
import { burningOn, burntMs, potatoHeat, type PotView } from '#shared/party/views/potato.ts'
import { between } from '../../core/motion.ts'
import { partySynth } from '../../sound/synth.ts'

/** Gives what to call at each frame. The sizzle and the holder's heartbeat quicken toward the end. */
export function fuseSounds(me: string) {
  let [sizzleT, beatT] = [0, 0]
  // Back at -1 whenever the fuse is hidden, so the next shown second ticks even if its number is
  // the same.
  let tickedSecond = -1
  return (pot: PotView, now: number, isInEarshot: boolean, dt: number): void => {
    const burnt = Math.max(0, burntMs(pot, now))
    const second = Math.floor(burnt / 1000)
    const isShown = pot.phase === 'play' && pot.peek !== null && burnt < PARTY_RULES.POT_PEEK_MS
    if (isShown && second !== tickedSecond) partySynth.fxs.tick()
    tickedSecond = isShown ? second : -1

    const holder = burningOn(pot)
    if (!holder) return
    const heat = potatoHeat(burnt, pot.bt)
    // The timer runs for distant listeners too; only the sound is held back. Before the random
    // factor, the gap shrinks from 0.5 s at heat 0 to 0.09 s at heat 1.
    if ((sizzleT -= dt) <= 0) {
      sizzleT = (0.5 - 0.41 * heat) * between(0.8, 1.2)
      if (holder === me || isInEarshot) partySynth.fxs.sizzle()
    }
    if (holder === me && (beatT -= dt) <= 0) {
      beatT = 0.75 - 0.55 * heat
      partySynth.fxs.beat()
    }
  }
}
