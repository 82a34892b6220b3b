// What shows pieces, skills and prices, for the lazily loaded screens of later rooms.
export { NeedBar } from './bars.tsx'
export { CoinChip, CrisisTag, PriceButton } from './money.tsx'
export { pieceName, PiecePicture, pieceRarity } from './pieces.tsx'
export { RarityTag } from './rarity-tag.tsx'
export { Resting } from './resting.tsx'
export { SceneDialog } from './scene-dialog.tsx'
export { SkillRarityBadge, TypeBadge } from './skill-badges.tsx'
