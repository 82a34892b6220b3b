/**
 * The server may take the user's voice away: a moderator does, or a game while players must be silent. The media
 * server, the gateway and the game's own view tell of it in any order.
 */
import { rememberSelfAudio, useCall } from '#core/call/store.ts'
import { showToast } from '#core/ui/store.ts'
import { flipMute } from '../self-audio.ts'
import { dropHearing } from './hear-yourself.ts'
import { syncMicrophone } from './microphone.ts'
import { syncState } from './voice-state.ts'

/** How long the game's own reason may take to arrive. */
const REASON_MS = 1_000

interface Silence {
  /** A game is the reason. */
  gagged: boolean
  /** A game is taken for the reason until a moderator is known to be: without the gateway, its word never comes. */
  presumed: boolean
  /** The microphone comes back on by itself. */
  comesBack: boolean
}
let silence: Silence | null = null
let forbidden = { room: false, server: false }

const call = useCall.getState

const isByGame = ({ gagged, presumed }: Silence) => gagged || presumed
const willComeBack = () => silence !== null && isByGame(silence) && silence.comesBack

function fallSilent(): void {
  dropHearing()
  const { muted, gag, mayGag, set } = call()
  silence = { gagged: gag !== null, presumed: mayGag && !forbidden.server, comesBack: !muted }
  set({ muted: true })
  void syncMicrophone()
  void syncState()
}

function speakAgain(): void {
  const back = willComeBack()
  silence = null
  const { muted, deafened } = call()
  if (!back || !muted || deafened) return
  flipMute()
  void syncMicrophone()
  void syncState()
}

function update(change: Partial<typeof forbidden>): void {
  forbidden = { ...forbidden, ...change }
  if (silence && forbidden.server) silence.presumed = false
  const silenced = forbidden.room || forbidden.server
  if (silenced === (silence !== null)) return
  if (!silenced) return speakAgain()
  fallSilent()
  const mine = silence
  setTimeout(() => {
    if (mine?.comesBack && mine === silence && !isByGame(mine))
      showToast('Você foi silenciado por um moderador')
  }, REASON_MS)
}

useCall.subscribe(({ gag }) => {
  if (gag !== null && silence) silence.gagged = true
})

/** What the media server lets the user send. */
export const speechAllowed = (allowed: boolean): void => update({ room: !allowed })
/** What the user's own voice state says. */
export const serverMuted = (muted: boolean): void => update({ server: muted })

/** A connection begins with or without the right to speak; to have none from the start is no news. */
export function startSpeaking(allowed: boolean): void {
  if (allowed) return speechAllowed(true)
  forbidden = { ...forbidden, room: true }
  if (!silence) fallSilent()
}

/** The call is over. */
export function forgetSilence(): void {
  silence = null
  forbidden = { room: false, server: false }
}

/** Answers who presses mute while they may not speak. In a game the press decides how it goes on afterwards. */
export function explainSilence(): void {
  const { gag, muted, deafened } = call()
  if (gag === null || !silence) return showToast('Você não tem permissão para falar neste canal')
  if (muted) {
    silence.comesBack = !silence.comesBack
    rememberSelfAudio({ muted: deafened || !silence.comesBack, deafened })
  }
  showToast(
    silence.comesBack
      ? `${gag} Seu microfone liga sozinho quando puder falar.`
      : `${gag} Seu microfone fica desligado depois.`,
  )
}
