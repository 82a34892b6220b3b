export { FishArt } from './fish-art.tsx'
export { FishCard } from './fish-card.tsx'
export { BaitIcon, BucketIcon, RodIcon } from './tackle.tsx'
