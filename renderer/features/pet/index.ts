export { expectView, loadProfile, useBattle } from './battles/store.ts'
export { deadlineNow } from './state/clock.ts'
export { useCrisis } from './state/crisis.ts'
export { addPetArea, petAreas, type SceneProps } from './state/later-rooms.ts'
export { sceneOfArea, setScene, useMarketNav } from './state/scene.ts'
export { emptyOnSignOut, later } from './state/timers.ts'
export {
  expectBalance,
  expectPet,
  loadPet,
  patchPet,
  putPet,
  useActivePet,
  useCalmMode,
  usePet,
} from './state/store.ts'
