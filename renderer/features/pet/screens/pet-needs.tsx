import { useEffect } from 'react'
import { hpPoints } from '#shared/battle/vitals.ts'
import type { Pet } from '#shared/pet/records.ts'
import { loadProfile, useBattle } from '../battles/store.ts'
import { NeedBar } from '../widgets/bars.tsx'

export function PetNeeds({ pet }: { pet: Pet }) {
  const fighter = useBattle(({ profile }) => profile)
  useEffect(() => {
    if (!useBattle.getState().profile) void loadProfile({ quiet: true })
  }, [])
  const life = fighter
    ? {
        value: fighter.fainted ? 0 : Math.round(fighter.hpPct),
        text: `${hpPoints(fighter)}/${fighter.maxHp}`,
      }
    : { value: pet.health }
  return (
    <div className="pet-needs">
      <NeedBar label="Alimentação" icon="food" value={100 - pet.hunger} />
      <NeedBar label="Energia" icon="bolt" value={pet.energy} />
      <NeedBar label="Felicidade" icon="smile" value={pet.happiness} />
      <NeedBar label="Diversão" icon="ball" value={pet.fun} />
      <NeedBar label="Vida" icon="heartPulse" {...life} />
    </div>
  )
}
