import { useCall } from '#core/call/store.ts'
import { playCue } from '#core/sound/play-cue.ts'

/** Hearing again is part of speaking again, but not the other way round. */
export function flipMute(): void {
  const { muted, deafened, set } = useCall.getState()
  set({ muted: !muted, deafened: muted ? false : deafened })
  playCue(muted ? 'unmute' : 'mute')
}

export function flipDeafen(): void {
  const { muted, deafened, set } = useCall.getState()
  set({ deafened: !deafened, muted: muted || !deafened })
  playCue(deafened ? 'unmute' : 'mute')
}
