interface Levelled {
  xp: number
  levelXp: number
  nextLevelXp: number
}

/** The XP gained in the present level, and all that it takes. */
export const levelProgress = ({ xp, levelXp, nextLevelXp }: Levelled): { have: number; span: number } => ({
  have: Math.max(0, xp - levelXp),
  span: Math.max(1, nextLevelXp - levelXp),
})
