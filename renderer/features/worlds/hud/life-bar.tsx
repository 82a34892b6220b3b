import { useEffect } from 'react'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { loadProfile, useBattle } from '#features/pet/index.ts'
import { NeedBar } from '#features/pet/widgets/index.ts'
import type { FarmState } from '#shared/world/farm/state.ts'

const timeToAsk = atMostEvery(5000)

/** The pet's life, while some of it is missing. Dishes and time bring it back, so each new state of the farm may. */
export function FarmLifeBar({ state }: { state: FarmState }) {
  const profile = useBattle(({ profile }) => profile)
  const pct = profile && (profile.fainted ? 0 : profile.hpPct)
  const isWhole = pct !== null && pct >= 100
  useEffect(() => {
    if (!isWhole && timeToAsk('life')) void loadProfile({ quiet: true })
  }, [state, isWhole])
  if (!profile || pct === null || isWhole) return null
  const life = Math.max(pct > 0 ? 1 : 0, Math.round((profile.maxHp * pct) / 100))
  return <NeedBar label="Vida" icon="heartPulse" value={Math.round(pct)} text={`${life}/${profile.maxHp}`} />
}
