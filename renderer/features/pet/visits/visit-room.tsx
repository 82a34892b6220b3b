import { type Ref, useState } from 'react'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { clamp } from '#shared/numbers.ts'
import type { ActivePet, PetHome } from '#shared/pet/records.ts'
import { type RoomCamera, roomViewport } from '#shared/pet/room.ts'
import type { RoomPet } from '#shared/pet/social.ts'
import { PetActorSlot } from '../room/actor.tsx'
import { BESIDE_THRONE, roomViewTransform, tagWidth, throneSeatLayout } from '../room/placing.tsx'
import { RoomFrame } from '../room/room-frame.tsx'
import { ActorBubble } from '../room/voices.tsx'
import { useCalmMode } from '../state/store.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import { Resting } from '../widgets/resting.tsx'
import { type SocialAction, SocialActionMenu } from './action-menu.tsx'
import { moodForRelation, spreadPositions } from './relations.ts'
import { useMyId, usePetSocial } from './store.ts'
import type { Manners } from './use-manners.ts'

/** A pet's size as a share of the frame's width, by how many there are. */
const sizeShare = (count: number) => (count <= 2 ? 0.27 : count === 3 ? 0.23 : 0.19)
/** In percent of the frame's height. */
const FLOOR = 3
/** Bubbles lean outwards, or an answer would lie under the line that it answers. */
const bubblePlace = (x: number) => clamp(50 + (x - 50) * 1.8, 20, 80)
/** In percent of the frame's width: nearer to each other, the first one leaves `ANSWER_PX` for the answer below. */
const BUBBLE_WIDTH = 38
const ANSWER_PX = 56

interface VisitRoomProps {
  ref: Ref<HTMLDivElement>
  pet: ActivePet
  hostId: string
  layout: PetHome
  /** Those on this storey. */
  pets: RoomPet[]
  manners: Manners
  actionsFor: (other: RoomPet) => SocialAction[]
  onPick: (userId: string) => void
}

/** One storey with its pets. A new storey or camera needs a new `key`, which forgets the panning. */
export function VisitRoomScene({
  ref,
  pet,
  hostId,
  layout,
  pets,
  manners,
  actionsFor,
  onPick,
}: VisitRoomProps) {
  const me = useMyId()
  const calm = useCalmMode()
  const arriving = usePetSocial(({ arriving }) => arriving)
  const [frame, { width, height }] = useElementSize({ width: 0, height: 0 })
  const [panned, setPanned] = useState<RoomCamera>()
  const [menuFor, setMenuFor] = useState<string | null>(null)
  const view = panned ?? layout.view
  const viewport = roomViewport(layout.size, view)
  const toFrame = roomViewTransform(layout, view)
  const seat = pets[0]?.userId === hostId ? throneSeatLayout(layout, view, width) : null
  const standingSize = Math.round(width * sizeShare(pets.length) * toFrame.k)

  const actors = (width ? pets : []).map((other, at) => {
    if (seat && at === 0) return { other, ...seat, isSeated: true }
    const place = seat ? BESIDE_THRONE[at - 1] : spreadPositions(pets.length)[at]
    return { other, x: toFrame.x(place), bottom: FLOOR, size: standingSize, isSeated: false }
  })
  const tag = tagWidth(actors.filter(({ isSeated }) => !isSeated).map(({ x }) => x))
  const asked = actors.find(({ other }) => other.userId === menuFor)

  function pick(userId: string): void {
    onPick(userId)
    setMenuFor(menuFor === userId ? null : userId)
  }

  return (
    <div ref={ref} className="visit-room" style={cssVars({ aspect: viewport.w / viewport.h })}>
      <Resting when={calm}>
        <RoomFrame
          home={layout}
          view={view}
          frameRef={frame}
          className={classes(calm && 'calm')}
          onPan={view.locked ? undefined : setPanned}
        >
          {actors.map(({ other, x, bottom, size, isSeated }) => {
            const { userId } = other
            const isMine = userId === me
            const shown = isMine ? pet : other
            const isArriving = userId === arriving
            const resting = shown.sleeping ? 'sleep' : isMine ? 'happy' : moodForRelation(other.relation)
            const figure = (
              <PetRecordFigure
                pet={shown}
                size={size}
                mood={manners.moods[userId]?.value ?? resting}
                pose={isArriving ? 'walk' : undefined}
                flip={isArriving}
              />
            )
            return (
              <PetActorSlot
                key={userId}
                {...{ x, size }}
                className={classes(isArriving && 'arrive', isSeated && 'is-seated')}
                style={{ bottom: `${bottom}%`, ...cssVars({ tag }) }}
              >
                {isMine ? (
                  figure
                ) : (
                  <button
                    type="button"
                    title={`Interagir com ${other.name}`}
                    aria-label={`Interagir com ${other.name}`}
                    aria-haspopup="menu"
                    aria-expanded={userId === menuFor}
                    onClick={() => pick(userId)}
                  >
                    {figure}
                  </button>
                )}
                <span className={classes('pet-actor-tag', isMine && 'mine')}>{shown.name}</span>
              </PetActorSlot>
            )
          })}
          {seat?.front}
          {actors.map(({ other: { userId }, x, bottom, size }) => {
            const { id, value } = manners.bubbles[userId] ?? {}
            const answering = actors.find(({ other }) => other.userId === value?.answeredBy)
            const place = bubblePlace(x)
            // Whoever sits on the throne speaks from above anyway.
            const isNear =
              answering?.bottom === bottom && Math.abs(bubblePlace(answering.x) - place) < BUBBLE_WIDTH
            return (
              <ActorBubble
                key={userId}
                x={place}
                speakerX={x}
                height={size + ((bottom - FLOOR) / 100) * height + (isNear ? ANSWER_PX : 0)}
                id={id}
                text={value?.text}
              />
            )
          })}
        </RoomFrame>
      </Resting>
      {/* Outside the frame, which would cut its lower half off. */}
      {asked && (
        <SocialActionMenu
          key={menuFor}
          name={asked.other.name}
          x={asked.x}
          bottom={`calc(${asked.bottom}% + ${asked.size / 2}px)`}
          items={actionsFor(asked.other)}
          onClose={() => setMenuFor(null)}
        />
      )}
    </div>
  )
}
