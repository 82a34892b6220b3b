// What the pictures of the 2-D world are composed from.
export * from './defs.tsx'
export * from './map-drawing.tsx'
export * from './meadow.tsx'
export * from './seeded.ts'
export * from './sky.tsx'
export * from './trees.tsx'
