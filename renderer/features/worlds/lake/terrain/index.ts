// The one model of the valley's ground, for every picture of it. None of it loads three.js.

export { mulberry32 as valleyRandom } from '#shared/random.ts'
export { valleyColor } from './colour.ts'
export { type DecorKind, type DecorSpot, placeValleyDecor, sowValleyDecor } from './decor.ts'
export { LAKE_STEPS } from './load-steps.ts'
export { fromWorldX, fromWorldZ, LAKE_SCALE, toWorldX, toWorldZ } from './space.ts'
export { deckHeight, ICE_TOP, valleyAt, type ValleySample } from './valley.ts'
export { WATER_PALETTES, waterLevel, waterLevelAt } from './water.ts'
