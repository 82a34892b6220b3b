import { onGatewayEvent } from '#core/net/events.ts'
import { personIn } from '#core/people/person.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { addToStreamMenu } from '#features/call/index.ts'
import { challenge, onPetBattle } from './battles/challenge.ts'
import { onPetMail, watchMailUnread } from './mail.ts'
import { usePolaroidViewer } from './polaroid/store.ts'
import { loadPet, patchPet, type Pet, usePet } from './store.ts'

onGatewayEvent<Pet>('PET_SYNC', (pet) => usePet.setState({ pet }))
onGatewayEvent<{ coins: number }>('PET_COINS', ({ coins }) => patchPet({ coins }))
onGatewayEvent('PET_MAIL', onPetMail)
onGatewayEvent('PET_BATTLE', onPetBattle)
watchMailUnread()

onReady(loadPet)
onSignOut(() => usePet.setState({ pet: null }))

addToStreamMenu((userId, serverId) => [
  { label: 'Batalhar', onClick: () => void challenge(userId, personIn(userId, serverId).name) },
])
fillPlaceWhile(
  'overlays',
  usePolaroidViewer,
  (viewer) => viewer.open,
  async () => (await import('./polaroid/polaroid-viewer.tsx')).PolaroidViewer,
)
