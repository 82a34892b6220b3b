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
const isQuiet = () => useSession.getState().user?.status === 'dnd'
function sound(): void {
  // Asked for each ring: many choose not to be disturbed because of the ringing.
  if (!isQuiet()) playCue('ring', 0.2)
}
let ringing: ReturnType<typeof setInterval> | undefined
/** Who rings while another call does. Shown at once, they would be answered by who meant the other. */
let waiting: CallRing[] = []

useCall.subscribe(({ incomingCall }) => {
  if (incomingCall) return
  const next = waiting.shift()
  if (next) call().set({ incomingCall: next })
  else clearInterval(ringing)
})
for (const key of ['incomingCall', 'outgoingCall'] as const) {
  let timer: ReturnType<typeof setTimeout>
  useCall.subscribe((now, before) => {
    if (now[key] === before[key]) return
    clearTimeout(timer)
    if (now[key]) timer = setTimeout(() => call().set({ [key]: null }), LONGEST_MS)
  })
}

const isIn = (id: string, whose: (userId: string) => boolean) =>
  Object.values(useEntities.getState().voiceStates).some(
    ({ channelId, userId }) => channelId === id && whose(userId),
  )
const isOtherIn = (id: string) => isIn(id, (userId) => userId !== myId())

// Answered: by the other, or by the user on another device.
useEntities.subscribe(({ voiceStates }, before) => {
  if (voiceStates === before.voiceStates) return
  const { incomingCall, outgoingCall, set } = call()
  if (outgoingCall && isOtherIn(outgoingCall)) set({ outgoingCall: null })
  if (incomingCall && isIn(incomingCall.channelId, (userId) => userId === myId())) set({ incomingCall: null })
})

export function onCallRing(ring: CallRing): void {
  const { channelId, caller } = ring
  const { channelId: here, incomingCall } = call()
  if (here === channelId) return
  useEntities.getState().upsertUsers([caller])
  stopWaiting(channelId)
  if (incomingCall && incomingCall.channelId !== channelId) waiting.push(ring)
  else call().set({ incomingCall: ring })
  // After a reconnection the server tells of a call that rings already.
  if (isQuiet() || incomingCall?.channelId === channelId) return
  sound()
  clearInterval(ringing)
  ringing = setInterval(sound, RING_EVERY_MS)
  notify({ kind: 'Chamada recebida', body: `${displayName(caller)} está ligando`, tag: `call:${channelId}` })
}

function stopWaiting(channelId: string): void {
  waiting = waiting.filter((ring) => ring.channelId !== channelId)
}

export function onCallRingCancel({ channelId, reason }: { channelId: string; reason: string }): void {
  stopWaiting(channelId)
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
  waiting = waiting.filter((ring) => isOtherIn(ring.channelId))
  if (incomingCall && !isOtherIn(incomingCall.channelId)) set({ incomingCall: null })
  if (outgoingCall !== channelId) set({ outgoingCall: null })
}

/** The next account is called by others. */
export function forgetRings(): void {
  waiting = []
  call().set({ incomingCall: null, outgoingCall: null })
}
