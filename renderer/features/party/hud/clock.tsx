import { useMemo } from 'react'
import { Meter } from '#core/ui/play/meter.tsx'
import { Ring } from '#core/ui/play/ring-clock.tsx'
import { useNow, useTimed } from '#core/ui/play/time.ts'
import type { PartyView } from '#shared/party/views.ts'
import { partyNow, useParty } from '../client.ts'

const CLOCK_MS = 100
const HOT_SECONDS = 3

/** Redraws at every beat: for the small component that shows a time. `useTimed` redraws only at a change. */
export const usePartyNow = (interval: number | null = CLOCK_MS): number => useNow(interval)

/** Until a party time; 0 after it, and without one. */
export const msUntil = (time: number | null | undefined): number =>
  time ? Math.max(0, time - partyNow()) : 0

export const secondsUntil = (time: number | null | undefined) => Math.ceil(msUntil(time) / 1000)

/** The seconds to the end of the phase. */
export function PartyClock({ v: { endsAt }, big }: { v: PartyView; big?: boolean }) {
  const left = useTimed(() => secondsUntil(endsAt), endsAt ? CLOCK_MS : null)
  const total = useMemo(() => secondsUntil(endsAt), [endsAt])
  return endsAt ? <Ring {...{ left, total }} hotAt={left ? HOT_SECONDS : -1} large={big} /> : null
}

export function TimeBar({ v: { endsAt }, total }: { v: PartyView; total: number }) {
  const left = useTimed(() => Math.min(total, Math.round(msUntil(endsAt))), endsAt ? CLOCK_MS : null)
  return endsAt ? <Meter label="Tempo que falta" value={left} max={total} tone="var(--accent)" thin /> : null
}

/** What is left of a duration that the last view told. It goes on in a pause. */
export function useViewCountdown(ms: number | null): number | null {
  const arrivedAt = useParty((party) => party.rx)
  return useTimed(
    (now) => (ms === null ? null : Math.max(0, ms - (now - arrivedAt))),
    ms === null ? null : CLOCK_MS,
  )
}
