export { Animal } from './core/animal.ts'
export { buildAnimalData, clearBuildCache, createAnimal } from './core/create.ts'
export { QUALITY } from './core/quality.ts'
export { addLoader, listSpecies, loadSpecies, registerSpecies } from './core/registry.ts'
