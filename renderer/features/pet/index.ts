export { patchPet, usePet } from './store.ts'
