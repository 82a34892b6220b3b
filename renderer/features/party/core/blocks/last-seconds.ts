import { partySynth } from '../../sound/synth.ts'
import type { ModeContext } from '../mode.ts'

const TICKED_SECONDS = 3

/** Gives the function to call at each frame of a phase whose last three seconds tick. */
export function lastSeconds(ctx: ModeContext): () => void {
  let heard = { endsAt: 0, seconds: 0 }
  return () => {
    const endsAt = ctx.view()?.endsAt ?? 0
    const seconds = Math.ceil((endsAt - ctx.serverNow()) / 1000)
    // The party's clock may step back a little with a late view.
    if (seconds < 1 || seconds > TICKED_SECONDS || (endsAt === heard.endsAt && seconds >= heard.seconds))
      return
    heard = { endsAt, seconds }
    partySynth.fxs.tick()
  }
}
