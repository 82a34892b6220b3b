import { lazily } from '#core/ui/loading/lazily.ts'

export { expectView, loadProfile, useBattle } from './battles/store.ts'
export { checkCrisis, useCrisis } from './state/crisis.ts'
export { addPetArea, type PetAreaModule, petAreas, type SceneProps } from './state/later-rooms.ts'
export { float, react } from './state/reactions.ts'
export { type PetScene, sceneOfArea, setScene, useMarketNav } from './state/scene.ts'
export { emptyOnSignOut, later } from './state/timers.ts'
export { expectPet, loadPet, patchPet, putPet, useActivePet, useCalmMode, usePet } from './state/store.ts'

export const WalletBadge = lazily(async () => (await import('./widgets/money.tsx')).WalletBadge)
