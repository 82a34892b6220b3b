// What every drawing is written with. It holds no drawing itself.
export * from './glow.tsx'
export * from './gradients.tsx'
export * from './hashes.ts'
export * from './motion.tsx'
export * from './paths.ts'
export * from './series.tsx'
export * from './shapes.tsx'
export * from './sparkles.tsx'
