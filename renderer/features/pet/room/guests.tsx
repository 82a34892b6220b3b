import { classes, cssVars } from '#core/ui/play/style.ts'
import type { PetHome } from '#shared/pet/records.ts'
import type { Visit } from '#shared/pet/social.ts'
import { moodForRelation } from '../visits/relations.ts'
import { usePetSocial } from '../visits/store.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import { PetActorSlot } from './actor.tsx'

/** The visits to the storey that the user's pet is on. */
export const useGuestsHere = ({ storeys }: PetHome): Visit[] =>
  usePetSocial(({ guests }) => guests.filter(({ at = 0 }) => at === (storeys?.at ?? 0)))

interface GuestProps {
  visit: Visit
  x: number
  size: number
  tag: string
}

export function Guest({ visit: { visitor, visitorId }, x, size, tag }: GuestProps) {
  const isArriving = usePetSocial(({ arriving }) => arriving === visitorId)
  return (
    <PetActorSlot
      {...{ x, size }}
      className={classes('guest', isArriving && 'arrive')}
      style={cssVars({ tag })}
    >
      <PetRecordFigure
        pet={visitor}
        size={size}
        mood={visitor.sleeping ? 'sleep' : moodForRelation(visitor.relation)}
        pose={isArriving ? 'walk' : null}
        flip
      />
      <span className="pet-actor-tag">{visitor.name}</span>
    </PetActorSlot>
  )
}
