/** Remembers the running call, so that a program that ended in the middle of it can offer the way back. */
import { useCall } from '#core/call/store.ts'
import { readStoredRecord, writeStored } from '#core/state/stored.ts'
import { showToast } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'

const LAST_CALL_KEY = 'kiv.voice.lastCall'
const SAVE_EVERY_MS = 10_000
export const OFFER_MS = 300_000

export interface LastCall {
  channelId: string
  /** Null for the call of a conversation. */
  serverId: string | null
  at: number
}

function readLastCall(): LastCall | null {
  const { channelId, serverId, at } = readStoredRecord(LAST_CALL_KEY)
  if (typeof channelId !== 'string' || typeof at !== 'number') return null
  return { channelId, serverId: typeof serverId === 'string' ? serverId : null, at }
}

/** The call that the program ended in; read once, before a new one takes its place. */
const callAtStart = readLastCall()
let isOfferOver = false

/** The call that the user may be offered to go back to. */
export const callToRejoin = (): LastCall | null =>
  !isOfferOver && callAtStart && Date.now() < callAtStart.at + OFFER_MS ? callAtStart : null

export function endOffer(): void {
  isOfferOver = true
}

/** The next account was not in that call. */
export function forgetLastCall(): void {
  endOffer()
  writeStored(LAST_CALL_KEY)
}

let timer: ReturnType<typeof setInterval> | undefined
let lastBeat = 0
let isWatched = false

function save(): void {
  const { channelId, serverId, status } = useCall.getState()
  if (channelId && status === 'connected') writeStored(LAST_CALL_KEY, { channelId, serverId, at: Date.now() })
}

let isLate = false
function beat(): void {
  // After a sleep the host's word follows. Without it the clock was only set.
  isLate = !isLate && Date.now() - lastBeat > OFFER_MS
  if (isLate) return
  lastBeat = Date.now()
  save()
}

/** Who closed the computer in a call must not be heard and seen in it, hours later, as soon as they open it. */
function wake(): void {
  if (Date.now() - lastBeat <= OFFER_MS) return beat()
  // The server has long let go of this computer, and the user may be in a call at another one.
  void callEngine.leave({ silent: true, keepServerState: true })
  showToast('Você saiu da chamada enquanto o computador dormia')
}

export function watchLastCall(): void {
  if (isWatched) return
  isWatched = true
  talvio.onResume(() => timer && wake())
  useCall.subscribe(({ channelId, status }, before) => {
    if (channelId && status === 'connected') {
      if (!timer || channelId !== before.channelId) save()
      if (timer) return
      lastBeat = Date.now()
      timer = setInterval(beat, SAVE_EVERY_MS)
    } else if (!channelId && before.channelId) {
      clearInterval(timer)
      timer = undefined
      writeStored(LAST_CALL_KEY)
    }
  })
}
