import type { PointerEvent } from 'react'
import { classes } from '#core/ui/play/style.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { type RoomCamera, roomViewport } from '#shared/pet/room.ts'
import type { RoomPet } from '#shared/pet/social.ts'
import { EnergyDrink } from '../companion/energy-drink.tsx'
import { usePetMood, usePetPose } from '../companion/mood.ts'
import { openPostOffice } from '../mail/store.ts'
import { useIsBuilding } from '../state/care-state.ts'
import { isWalking, usePetCompanion } from '../state/companion.ts'
import { useActivePet, useCalmMode, usePet } from '../state/store.ts'
import { moodForRelation, pairPositions, spreadPositions } from '../visits/relations.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import { PetActorSlot } from './actor.tsx'
import { saveRoomView, setViewDraft, useRoomViewDraft } from './camera.ts'
import { Guest, useGuestsHere } from './guests.tsx'
import { BESIDE_THRONE, roomViewTransform, tagWidth, throneSeatLayout } from './placing.tsx'
import { AwaySign, BuildChip, ButterflyArt, PestSwarm, PetMicProp, RevealBurst } from './props.tsx'
import { RoomFrame } from './room-frame.tsx'
import { PetFloats, PetSpeechBubble } from './voices.tsx'

/** Of the frame's width, by the number of guests. */
const PET_SHARES = [0.4, 0.34, 0.28, 0.24, 0.21]
/** Both as shares of the pet's size. */
const MIC = { aside: 0.62, width: 0.36 }

export interface PetRoomViewProps {
  variant: 'dock' | 'home' | 'panel'
  title?: string
  onPetClick?: () => void
  onPetHover?: () => void
  onPointerMove?: (event: PointerEvent) => void
}

/** The user's pet in its room: as wide as its parent, and as high as the room's shape asks. */
export function PetRoomView(props: PetRoomViewProps) {
  const pet = useActivePet()
  const isPanel = props.variant === 'panel'
  const draft = useRoomViewDraft(({ draft }) => (isPanel ? draft : null))
  const revealing = usePetCompanion(({ revealing }) => revealing)
  const calm = useCalmMode()
  const [frame, { width }] = useElementSize({ width: 0, height: 0 })
  if (!pet) return null
  const view = draft ?? pet.home.view
  return (
    <RoomFrame
      home={pet.home}
      view={view}
      frameRef={frame}
      className={classes(
        `v-${props.variant}`,
        pet.sleeping && 'night',
        calm && 'calm',
        revealing && 'revealing',
      )}
      title={props.title}
      onClick={isPanel ? undefined : props.onPetClick}
      onPan={isPanel && !view.locked ? setViewDraft : undefined}
      onPanEnd={saveRoomView}
      mailUnread={pet.mailUnread}
      onMailbox={openPostOffice}
    >
      {width > 0 && <RoomLife {...props} {...{ pet, view, width }} />}
    </RoomFrame>
  )
}

/** What the pet is doing overrules how it feels. */
function useShownMood(pet: ActivePet, onlyGuest?: RoomPet): string {
  const passing = usePet(({ mood }) => mood)
  const { angry, silly, music } = usePetCompanion()
  const resting = usePetMood(pet)
  if (passing !== 'idle') return passing
  if (angry) return 'angry'
  if (silly) return 'silly'
  if (pet.pest) return 'annoyed'
  if (onlyGuest && !pet.sleeping) return moodForRelation(onlyGuest.relation)
  return music && !pet.sleeping ? 'music' : resting
}

interface RoomLifeProps extends PetRoomViewProps {
  pet: ActivePet
  view: RoomCamera
  width: number
}

function RoomLife({
  pet,
  view,
  width,
  variant,
  title,
  onPetClick,
  onPetHover,
  onPointerMove,
}: RoomLifeProps) {
  const { home } = pet
  const { action, leaving, angry, inCall, muted, micDown, butterfly, revealing } = usePetCompanion()
  const isReturning = usePet(({ returned }) => returned !== null)
  const isBuilding = useIsBuilding(home)
  const guests = useGuestsHere(home)
  const onlyGuest = guests.length === 1 ? guests[0].visitor : undefined
  const mood = useShownMood(pet, onlyGuest)
  const pose = usePetPose(pet)

  const walk = isWalking(action) ? action : isReturning ? 'return' : leaving && 'leave'
  const awayUntil = leaving || isReturning ? undefined : pet.expedition?.until
  const isHidden = Boolean(awayUntil) || action === 'gone'
  const isPanel = variant === 'panel'
  // Elsewhere the whole frame is the button.
  const Figure = isPanel ? 'button' : 'span'

  const viewport = roomViewport(home.size, view)
  const toFrame = roomViewTransform(home, view)
  const [place, ...guestPlaces] = onlyGuest
    ? pairPositions(onlyGuest.relation)
    : spreadPositions(guests.length + 1)
  const standingSize = Math.round(
    width * PET_SHARES[Math.min(guests.length, PET_SHARES.length - 1)] * toFrame.k,
  )
  const seat = isBuilding || walk ? null : throneSeatLayout(home, view, width)
  const guestsAt = guests.map((_, at) =>
    toFrame.x(seat ? BESIDE_THRONE[at % BESIDE_THRONE.length] : guestPlaces[at]),
  )
  const { x, size } = seat ?? { x: toFrame.x(place), size: standingSize }

  return (
    <>
      {inCall && !awayUntil && !isBuilding && (
        <PetActorSlot x={x - (size / width) * MIC.aside * 100} size={size * MIC.width}>
          <PetMicProp muted={muted} isDown={micDown} />
        </PetActorSlot>
      )}
      {!isHidden && (
        <PetActorSlot
          {...{ x, size }}
          className={classes(walk, (angry || leaving || isReturning) && 'is-slow', seat && 'is-seated')}
          style={seat ? { bottom: `${seat.bottom}%` } : undefined}
        >
          <PetFloats x={x} />
          {butterfly && <ButterflyArt />}
          <Figure
            className="pet-actor-figure"
            title={title}
            {...(isPanel && {
              type: 'button',
              'aria-label': title || pet.name || 'Mascote',
              onClick: onPetClick,
            })}
            onPointerEnter={onPetHover}
            onPointerMove={onPointerMove}
          >
            <PetRecordFigure
              {...{ pet, mood, size }}
              pose={seat ? null : pose}
              headset={inCall && !isBuilding && !pet.sleeping}
              flip={walk === 'return' || walk === 'leave-left'}
              pace={isPanel ? undefined : 15}
            />
          </Figure>
        </PetActorSlot>
      )}
      {!isHidden && seat?.front}
      <PetSpeechBubble
        x={x}
        height={seat ? size + (seat.bottom / 100) * width * (viewport.h / viewport.w) : size}
      />
      {awayUntil && <AwaySign name={pet.name} until={awayUntil} />}
      {guests.map((visit, at) => (
        <Guest key={visit.id} visit={visit} x={guestsAt[at]} size={standingSize} tag={tagWidth(guestsAt)} />
      ))}
      {pet.pest && !isHidden && <PestSwarm pest={pet.pest} />}
      {isBuilding && <BuildChip until={home.buildingUntil!} />}
      {revealing && <RevealBurst />}
      {!isHidden && <EnergyDrink pet={pet} />}
    </>
  )
}
