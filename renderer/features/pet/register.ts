import { onGatewayEvent } from '#core/net/events.ts'
import { personIn } from '#core/people/person.ts'
import { onReady } from '#core/session/steps.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlaceLazily, fillPlaceWhile } from '#core/ui/places.tsx'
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

// The drawings are heavy: they come only once there is a pet to draw.
const hasPet = ({ pet }: { pet: Pet | null }) => pet !== null
fillPlaceWhile('petDock', usePet, hasPet, async () => (await import('./screens/pet-dock.tsx')).PetDock)
fillPlaceWhile('petHome', usePet, hasPet, async () => (await import('./screens/pet-home.tsx')).PetHomeScreen)
fillPlaceLazily('petOverlay', async () => (await import('./screens/overlay-root.tsx')).PetOverlayRoot)
fillPlaceLazily('callFigure', async () => (await import('./screens/call-pet-figure.tsx')).CallPetFigure)
registerLazyDialog('pet', async () => (await import('./screens/pet-modal.tsx')).PetModal)

addToStreamMenu((userId, serverId) => [
  { label: 'Batalhar', onClick: () => void challenge(userId, personIn(userId, serverId).name) },
])
fillPlaceWhile(
  'overlays',
  usePolaroidViewer,
  (viewer) => viewer.open,
  async () => (await import('./polaroid/polaroid-viewer.tsx')).PolaroidViewer,
)
