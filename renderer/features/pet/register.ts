import { onGatewayEvent } from '#core/net/events.ts'
import { personIn } from '#core/people/person.ts'
import { onReady } from '#core/session/steps.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { addToStreamMenu } from '#features/call/index.ts'
import type { Pet, PetPrize } from '#shared/pet/records.ts'
import { challenge, onPetBattle, useBattle } from './battles/challenge.ts'
import { onPetMail, watchMailUnread } from './mail.ts'
import { usePolaroidViewer } from './polaroid/store.ts'
import { floatCoins } from './state/reactions.ts'
import { setScene } from './state/scene.ts'
import { loadPet, patchPet, putPet, usePet } from './state/store.ts'
import { emptyOnSignOut } from './state/timers.ts'

onGatewayEvent<Pet>('PET_SYNC', (pet) => {
  putPet(pet)
  if (pet.phase === 'egg') usePet.setState({ scene: true })
})
onGatewayEvent<{ coins: number; gained?: number }>('PET_COINS', ({ coins, gained }) => {
  patchPet({ coins })
  if (usePet.getState().pet) floatCoins(gained)
})
onGatewayEvent<{ chips: number }>('PET_CHIPS', ({ chips }) => patchPet({ chips }))
onGatewayEvent<PetPrize>('PET_PRIZE', async (prize) => (await import('./state/prize.ts')).onPetPrize(prize))
onGatewayEvent('PET_MAIL', onPetMail)
onGatewayEvent('PET_BATTLE', onPetBattle)
watchMailUnread()
emptyOnSignOut(useBattle)

// What happened while the connection was down has sent no event.
onReady(loadPet)
onReady(() => setScene('room'))
Object.assign(globalThis, { __kivPetReload: loadPet })

talvio.onBackground(
  (hidden) => void import('#art/kit/clock.ts').then((clock) => clock.restAllDrawings(hidden)),
)

addToStreamMenu((userId, serverId) => [
  { label: 'Batalhar', onClick: () => void challenge(userId, personIn(userId, serverId).name) },
])
fillPlaceWhile(
  'overlays',
  usePolaroidViewer,
  (viewer) => viewer.open,
  async () => (await import('./polaroid/polaroid-viewer.tsx')).PolaroidViewer,
)
