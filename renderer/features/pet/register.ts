import { onRecord } from '#core/entities/readable.ts'
import { onGatewayEvent, onNews } from '#core/net/events.ts'
import { personIn } from '#core/people/person.ts'
import { onReady } from '#core/session/steps.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlaceLazily, fillPlaceWhile } from '#core/ui/places.tsx'
import { addToStreamMenu } from '#features/call/index.ts'
import type { BattleUpdate } from '#shared/battle/records.ts'
import { isActive, type Pet, type PetPrize } from '#shared/pet/records.ts'
import { RELATION_ACTIONS } from '#shared/pet/relations.ts'
import type { SocialEvent } from '#shared/pet/social.ts'
import type { WorldChatMessage } from '#shared/world/room.ts'
import { loadProfile, onPetBattle, useBattle } from './battles/store.ts'
import { onPetDuel, usePetDuel } from './games/duels/store.ts'
import { onPetMail, useMailOpen, watchMailUnread } from './mail/store.ts'
import { usePolaroidViewer } from './polaroid/store.ts'
import { syncServerTime } from './state/clock.ts'
import { floatCoins } from './state/reactions.ts'
import { addPetArea } from './state/later-rooms.ts'
import { setScene } from './state/scene.ts'
import { loadPet, patchPet, putPet, showNews, usePet } from './state/store.ts'
import { loadTrades, onPetTrade } from './trades/actions.ts'
import * as visits from './visits/events.ts'
import { usePetSocial } from './visits/store.ts'

// Its drawings stand in the frame of every screen: one without a look would take them all down.
const isPet = ({ phase, egg }: Pet) => phase && egg
onRecord('PET_SYNC', isPet, (pet) => {
  putPet(pet)
  showNews(pet)
  if (pet.phase === 'egg') usePet.setState({ scene: true })
})
const hasCoins = ({ coins }: { coins: number; gained?: number }) => Number.isFinite(coins)
onRecord('PET_COINS', hasCoins, ({ coins, gained }) => {
  patchPet({ coins })
  if (usePet.getState().pet) floatCoins(gained)
})
const hasChips = ({ chips }: { chips: number }) => Number.isFinite(chips)
onRecord('PET_CHIPS', hasChips, ({ chips }) => patchPet({ chips }))
const isPrize = ({ rarity }: PetPrize) => rarity
onRecord('PET_PRIZE', isPrize, async (prize) => (await import('./state/prize.ts')).onPetPrize(prize))
onGatewayEvent('PET_MAIL', onPetMail)
onNews('PET_VISIT', visits.onPetVisit)
onGatewayEvent('PET_VISIT_END', visits.onPetVisitEnd)
onGatewayEvent('PET_VISIT_MOVE', visits.onPetVisitMove)
onGatewayEvent('PET_ROOM', visits.onPetRoom)
const isSocialAct = ({ actorId, targetId, action }: SocialEvent) =>
  actorId && targetId && RELATION_ACTIONS.includes(action)
onRecord('PET_SOCIAL', isSocialAct, visits.onPetSocial)
onGatewayEvent('PET_RELATION', visits.onPetRelation)
onGatewayEvent('PET_TRADE', onPetTrade)
onGatewayEvent('PET_PVP', onPetDuel)
const isBattleNews = (news: BattleUpdate) => !('view' in news) || news.view.sides
onRecord('PET_BATTLE', isBattleNews, onPetBattle)
onGatewayEvent('WORLD_ROOM', async (room) => (await import('./world/walking/actions.ts')).onWorldRoom(room))
const isSaid = ({ userId, name, text }: WorldChatMessage) => userId && name && text
onRecord('WORLD_CHAT', isSaid, async (line) => (await import('./world/chat/store.ts')).onWorldChat(line))
watchMailUnread()

// What happened while the connection was down has sent no event.
onReady(loadPet)
// On some systems the clock of `frameTime` stands still while the computer sleeps. While the page is busy with its start,
// an answer would wait, and countdowns begin with seconds too many.
onReady(() => requestIdleCallback(() => void syncServerTime()))
onReady(visits.reloadVisits)
onReady(loadTrades)
onReady(() => setScene('room'))
onReady(async () => {
  // Opens the battle that went on meanwhile.
  if (useBattle.getState().profile) await loadProfile({ quiet: true })
})
Object.assign(globalThis, { __kivPetReload: loadPet })

// Each start tells that the window is in sight, which drawings take for granted until they hear otherwise.
let wasHidden = false
talvio.onBackground((hidden) => {
  wasHidden ||= hidden
  if (wasHidden) void import('#art/kit/clock.ts').then((clock) => clock.restAllDrawings(hidden))
})

// The drawings are heavy: they come only once there is a pet to draw.
const hasPet = ({ pet }: { pet: Pet | null }) => pet !== null
fillPlaceWhile('petDock', usePet, hasPet, async () => (await import('./screens/pet-dock.tsx')).PetDock)
fillPlaceWhile('petHome', usePet, hasPet, async () => (await import('./screens/pet-home.tsx')).PetHomeScreen)
fillPlaceLazily('petOverlay', async () => (await import('./screens/overlay-root.tsx')).PetOverlayRoot)
fillPlaceWhile(
  'petOverlay',
  usePetSocial,
  ({ trades }) => trades.length > 0,
  async () => (await import('./trades/trade-overlay.tsx')).TradeOverlay,
)
fillPlaceWhile(
  'petOverlay',
  useBattle,
  ({ profile }) => Boolean(profile?.encounter),
  async () => (await import('./battles/wild-encounter-card.tsx')).WildEncounterCard,
)
fillPlaceWhile(
  'petOverlay',
  useBattle,
  ({ invites, waiting, view, spectateLoading }) =>
    Boolean(invites.length || waiting || view || spectateLoading),
  async () => (await import('./battles/screen/battle-root.tsx')).BattleRoot,
)
fillPlaceWhile(
  'petOverlay',
  usePet,
  ({ pet }) => isActive(pet) && pet.ruptureSeen === false,
  async () => (await import('./battles/awakening/awakening-cinematic.tsx')).AwakeningCinematic,
)
fillPlaceWhile(
  'petOverlay',
  usePetDuel,
  ({ invites, match }) => Boolean(invites.length || match),
  async () => (await import('./games/duels/duel-overlay.tsx')).DuelOverlay,
)
fillPlaceWhile(
  'petOverlay',
  useMailOpen,
  (mail) => mail.open,
  async () => (await import('./mail/mail-modal.tsx')).MailModal,
)
fillPlaceLazily('callFigure', async () => (await import('./screens/call-pet-figure.tsx')).CallPetFigure)
registerLazyDialog('pet', async () => (await import('./screens/pet-modal.tsx')).PetModal)

addPetArea('feira', () => import('./world/areas/fair.tsx'))
addPetArea('campo', () => import('./world/areas/field.tsx'))

addToStreamMenu((userId, serverId) => [
  {
    label: 'Batalhar',
    onClick: async () =>
      (await import('./battles/actions.ts')).battleActions.challenge(userId, personIn(userId, serverId).name),
  },
])
fillPlaceWhile(
  'overlays',
  usePolaroidViewer,
  (viewer) => viewer.open,
  async () => (await import('./polaroid/polaroid-viewer.tsx')).PolaroidViewer,
)
