import { usePettingGesture } from '../companion/petting.ts'
import { act } from '../state/requests.ts'
import { PetRoomView } from './room-view.tsx'

/** The room as the panel shows it, and the games beside their board. */
export function PettableRoom() {
  return (
    <PetRoomView
      variant="panel"
      title="Clique ou passe o mouse de um lado para o outro para fazer carinho"
      onPetClick={() => void act('pet')}
      {...usePettingGesture()}
    />
  )
}
