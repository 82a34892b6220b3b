import { type RefObject, useRef } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { ROOM_KINDS, roomPanelWidth, roomSize } from '#shared/pet/room.ts'
import { useGuestsHere } from '../room/guests.tsx'
import { RoomPhotoRow } from '../room/photo/photo-row.tsx'
import { useCalmMode } from '../state/store.ts'
import { Resting } from '../widgets/resting.tsx'
import { useWorld } from '../world/walking/store.ts'
import { PetStatus } from './pet-status.tsx'
import { SceneStage } from './scene-stage.tsx'
import { SCENES, useShownScene } from './scenes.ts'

/** The panel's left column: where the pet is, and how it is. */
export function SceneSide({ pet, withStatus }: { pet: ActivePet; withStatus: boolean }) {
  const stage = useRef<HTMLDivElement>(null)
  const { w, h } = roomSize(pet.home.size)
  return (
    <div
      className="pet-scene-side"
      style={cssVars({ width: `${roomPanelWidth(pet.home.size)}px`, aspect: w / h })}
    >
      <SceneHead pet={pet} stage={stage} />
      <div className="pet-scene-body">
        <Resting when={useCalmMode()}>
          <SceneStage ref={stage} pet={pet} variant="panel" />
        </Resting>
        {withStatus && <PetStatus pet={pet} />}
      </div>
    </div>
  )
}

function SceneHead({ pet, stage }: { pet: ActivePet; stage: RefObject<HTMLDivElement | null> }) {
  const scene = useShownScene()
  const isOnOthersFarm = useWorld(({ room }) => Boolean(room?.host))
  const title =
    scene === 'room'
      ? (ROOM_KINDS.find(({ id }) => id === pet.home.room)?.name ?? 'Cômodo')
      : isOnOthersFarm
        ? 'Em visita'
        : SCENES[scene].title
  const is3d = scene !== 'room' && SCENES[scene].is3d
  const guests = useGuestsHere(pet.home)
  const guest = scene === 'room' && guests[0]?.visitor.name
  const caption = `${guest ? `${pet.name} e ${guest}` : pet.name} · ${title}`
  return (
    <header className="play-head">
      <div className="pet-side-title">
        <h2 className="play-logo">{title}</h2>
        {guest && <p>Visita: {guest}</p>}
      </div>
      <div className="play-head-end">
        {/* A photo is made of drawings, which the 3-D worlds are not. */}
        {!is3d && <RoomPhotoRow compact sceneRef={stage} caption={caption} />}
      </div>
    </header>
  )
}
