import { createFrameLoop, frameTime } from '#core/graphics/frames.ts'
import { type Fight, type FightOutcome, fightOutcome, STEP_MS, stepFight } from './fight.ts'

/** `hook`: the fish has just bitten. */
export type FightStage = 'hook' | 'play' | 'won' | 'lost'

const HOOK_MS = 900
const END_MS = { won: 900, lost: 1000 }
/** A stalled page goes on from where it was, instead of losing the fish at once. */
const LONGEST_STALL_MS = 250

interface FightView {
  isHeld: () => boolean
  /** At most once in a frame. */
  show: (fight: Fight) => void
  onStage: (stage: FightStage) => void
  onDecided: (outcome: FightOutcome) => void
  onDone: (outcome: FightOutcome) => void
}

/** Plays it in its own time, whatever the display's rate. Gives the function that breaks it off. */
export function runFight(
  fight: Fight,
  { isHeld, show, onStage, onDecided, onDone }: FightView,
  random = Math.random,
): () => void {
  let stage: FightStage = 'hook'
  let since = frameTime()
  let last = since
  // In the middle between two steps: on their edge, a display that shows as many frames a second would show none or two.
  let owed = STEP_MS / 2
  let outcome: FightOutcome | undefined

  function enter(next: FightStage, time: number): void {
    stage = next
    since = last = time
    onStage(next)
  }
  function play(time: number): void {
    owed += Math.min(LONGEST_STALL_MS, time - last)
    last = time
    const before = fight
    for (; owed >= STEP_MS && !outcome; owed -= STEP_MS) {
      fight = stepFight(fight, isHeld(), random)
      outcome = fightOutcome(fight)
    }
    if (fight !== before) show(fight)
    if (!outcome) return
    onDecided(outcome)
    enter(outcome.result === 'caught' ? 'won' : 'lost', time)
  }
  const clock = createFrameLoop((_dt, time) => {
    if (stage === 'play') return play(time)
    if (stage === 'hook') {
      if (time - since >= HOOK_MS) enter('play', time)
    } else if (time - since >= END_MS[stage]) {
      clock.stop()
      onDone(outcome!)
    }
  })
  clock.start()
  return clock.stop
}
