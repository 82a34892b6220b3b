export { FishArt } from './fish-art.tsx'
export { FishCard } from './fish-card.tsx'
export { FishRarityTag, rarityLook } from './rarity.tsx'
export { BaitIcon, BucketIcon, RodIcon } from './tackle.tsx'
