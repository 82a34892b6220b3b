/** Calls in direct messages that wait for an answer. */
import { notify } from '#core/alerts/notify.ts'
import { useCall, type CallRing } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { myId, useSession } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { displayName } from '#core/text/names.ts'
import { showToast } from '#core/ui/store.ts'

const RING_EVERY_MS = 2_500
/** The server ends a ring earlier; this is for when it can't be heard. */
const LONGEST_MS = 60_000

const call = useCall.getState
const ring = () => playCue('ring', 0.2)
let ringing: ReturnType<typeof setInterval> | undefined

useCall.subscribe(({ incomingCall }) => {
  if (!incomingCall) clearInterval(ringing)
})
for (const key of ['incomingCall', 'outgoingCall'] as const) {
  let timer: ReturnType<typeof setTimeout>
  useCall.subscribe((now, before) => {
    if (now[key] === before[key]) return
    clearTimeout(timer)
    if (now[key]) timer = setTimeout(() => call().set({ [key]: null }), LONGEST_MS)
  })
}

export function onCallRing(incomingCall: CallRing): void {
  const { channelId, caller } = incomingCall
  if (call().channelId === channelId) return
  useEntities.getState().upsertUsers([caller])
  call().set({ incomingCall })
  if (useSession.getState().user?.status === 'dnd') return
  ring()
  clearInterval(ringing)
  ringing = setInterval(ring, RING_EVERY_MS)
  notify('Chamada recebida', `${displayName(caller)} está ligando`, `call:${channelId}`)
}

export function onCallRingCancel({ channelId, reason }: { channelId: string; reason: string }): void {
  const { incomingCall, outgoingCall, set } = call()
  if (incomingCall?.channelId === channelId) set({ incomingCall: null })
  if (outgoingCall !== channelId) return
  set({ outgoingCall: null })
  if (reason === 'declined') showToast('A chamada foi recusada')
  if (reason === 'timeout') showToast('Ninguém atendeu')
}

/** After a reconnection: whatever ended meanwhile no longer rings. */
export function dropMissedRings(): void {
  const { incomingCall, outgoingCall, channelId, set } = call()
  const states = Object.values(useEntities.getState().voiceStates)
  const waits = states.some((state) => state.channelId === incomingCall?.channelId && state.userId !== myId())
  if (incomingCall && !waits) set({ incomingCall: null })
  if (outgoingCall && outgoingCall !== channelId) set({ outgoingCall: null })
}
