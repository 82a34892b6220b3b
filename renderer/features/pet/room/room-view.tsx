import { memo, type PointerEvent } from 'react'
import { RoomScene } from '#art/room/scene.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { Floater, SpeechBubble } from '#core/ui/play/voices.tsx'
import { roomViewport } from '#shared/pet/room.ts'
import { usePetMood, usePetPose } from '../companion/mood.ts'
import { useIsBuilding } from '../state/care-state.ts'
import { useActivePet, usePet } from '../state/store.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'

const StillScene = memo(RoomScene)

export interface PetRoomViewProps {
  variant: 'dock' | 'home' | 'panel'
  title?: string
  onPetClick?: () => void
  onPetHover?: () => void
  onPointerMove?: (event: PointerEvent) => void
}

/** The user's pet in its room: as wide as its parent, and as high as the room's shape asks. */
export function PetRoomView({ variant, title, onPetClick, onPetHover, onPointerMove }: PetRoomViewProps) {
  const pet = useActivePet()!
  const { speech, floats } = usePet(({ speech, floats }) => ({ speech, floats }))
  const [frame, { width }] = useElementSize({ width: 0, height: 0 })
  const { w, h } = roomViewport(pet.home.size, pet.home.view)
  const mood = usePetMood(pet)
  const pose = usePetPose(pet)
  return (
    <div
      ref={frame}
      className={classes('room-frame', `v-${variant}`)}
      style={{ position: 'relative', aspectRatio: w / h }}
    >
      <StillScene {...pet.home} building={useIsBuilding(pet.home)} />
      <div style={{ position: 'absolute', inset: 'auto 0 4%', display: 'grid', justifyItems: 'center' }}>
        {speech && <SpeechBubble key={speech.id}>{speech.text}</SpeechBubble>}
        {floats.map(({ id, text }) => (
          <Floater key={id}>{text}</Floater>
        ))}
        <button
          type="button"
          title={title}
          onClick={onPetClick}
          onPointerEnter={onPetHover}
          onPointerMove={onPointerMove}
        >
          <PetRecordFigure pet={pet} mood={mood} pose={pose} size={Math.round(width * 0.4)} />
        </button>
      </div>
    </div>
  )
}
