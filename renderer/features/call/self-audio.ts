import { rememberSelfAudio, useCall } from '#core/call/store.ts'
import { playCue } from '#core/sound/play-cue.ts'

function choose(muted: boolean, deafened: boolean): void {
  rememberSelfAudio({ muted, deafened })
  useCall.setState({ muted, deafened })
}

/** Hearing again is part of speaking again, but not the other way round. */
export function flipMute(): void {
  const { muted, deafened } = useCall.getState()
  choose(!muted, muted ? false : deafened)
  playCue(muted ? 'unmute' : 'mute')
}

export function flipDeafen(): void {
  const { muted, deafened } = useCall.getState()
  choose(muted || !deafened, !deafened)
  playCue(deafened ? 'unmute' : 'mute')
}
