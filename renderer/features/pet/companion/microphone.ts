import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { useMusic } from '#features/activities/index.ts'
import { usePetCompanion } from '../state/companion.ts'
import { react } from '../state/reactions.ts'
import { later } from '../state/timers.ts'
import { companionSay, maybeSay } from './remarks.ts'

const TAP_MS = 650
const SILLY_UNTIL_MS = 2450
const LIFT_MS = 850
const WALK_MS = 1600
const RAGE = { toggles: 4, withinMs: 8000, firstAwayMs: 6000, longestAwayMs: 24_000, forgottenMs: 90_000 }

const set = usePetCompanion.setState

let cancels: (() => void)[] = []
let toggledAt: number[] = []
const rages = { count: 0, lastAt: -Infinity }

const companionAfter = (ms: number, work: () => void) => void cancels.push(later(ms, work))

function clearCompanionTimers(): void {
  for (const cancel of cancels) cancel()
  cancels = []
}

function rageWalkOut(now: number): void {
  rages.count = now - rages.lastAt > RAGE.forgottenMs ? 1 : rages.count + 1
  rages.lastAt = now
  toggledAt = []
  const awayMs = Math.min(RAGE.firstAwayMs * 2 ** (rages.count - 1), RAGE.longestAwayMs)
  set({ action: 'leave', angry: true, silly: false })
  companionSay(rages.count > 1 ? 'rage_again' : 'rage', true)
  companionAfter(WALK_MS, () => set({ action: 'gone' }))
  companionAfter(WALK_MS + awayMs, () => set({ action: 'return', angry: false }))
  companionAfter(2 * WALK_MS + awayMs, () => {
    set(({ muted }) => ({ action: 'none', micDown: muted }))
    companionSay('back')
  })
}

function knockOver(): void {
  set({ action: 'tap', silly: false })
  companionAfter(TAP_MS, () => {
    set({ action: 'none', micDown: true, silly: true })
    maybeSay('mute_tap', 0.35)
  })
  companionAfter(SILLY_UNTIL_MS, () => set({ silly: false }))
}

function standUp(): void {
  set({ action: 'lift', silly: false })
  companionAfter(LIFT_MS, () => {
    set({ action: 'none', micDown: false })
    react('happy', 900)
    maybeSay('unmute', 0.25)
  })
}

function onMicToggle(muted: boolean): void {
  const now = wallTime()
  toggledAt = [...toggledAt.filter((at) => now - at < RAGE.withinMs), now]
  if (['leave', 'gone', 'return'].includes(usePetCompanion.getState().action)) return
  clearCompanionTimers()
  if (toggledAt.length >= RAGE.toggles) rageWalkOut(now)
  else if (muted) knockOver()
  else standUp()
}

function beginAnew(inCall: boolean, muted: boolean): void {
  clearCompanionTimers()
  toggledAt = []
  set({ inCall, muted, micDown: muted, action: 'none', angry: false, silly: false })
}

function sync(): void {
  const { channelId, status, muted } = useCall.getState()
  const { state, optedOut } = useMusic.getState()
  const held = usePetCompanion.getState()
  const inCall = Boolean(channelId) && status !== 'idle' && status !== 'failed'
  const music =
    inCall && !optedOut && Boolean(state?.active && state.playing && state.channelId === channelId)
  if (inCall !== held.inCall) {
    beginAnew(inCall, muted)
    if (inCall) maybeSay('call_join', 0.5)
  } else if (inCall && muted !== held.muted) {
    set({ muted })
    onMicToggle(muted)
  }
  if (music === held.music) return
  set({ music })
  if (music) maybeSay('music', 0.4)
}

/** The pet takes part in the call: headset, microphone, music. Returns the function that stops. */
export function followCall(): () => void {
  sync()
  const stops = [useCall.subscribe(sync), useMusic.subscribe(sync)]
  return () => {
    for (const stop of stops) stop()
    beginAnew(false, false)
  }
}
