import type { FishingCast, FishingState } from '#shared/world/lake/fishing.ts'

const rod = { id: 'iniciante', kind: 'casts', left: 30, max: 30 }

/** For tests of the lake's screens: a beginner with all that fishing takes. */
export const testFishing = (more: Partial<FishingState> = {}): FishingState => ({
  level: 1,
  xp: 0,
  levelXp: 0,
  nextLevelXp: 20,
  rods: [rod],
  rod,
  baits: { minhoca: 10 },
  hasBucket: true,
  bucket: [],
  ...more,
})

/** A common fish bites after two seconds. */
export const testCast = (more: Partial<FishingCast> = {}): FishingCast => ({
  castId: '7',
  biteInMs: 2000,
  hookWindowMs: 1500,
  difficulty: 0.1,
  behavior: 'suave',
  rod: 'iniciante',
  legendary: false,
  halloween: false,
  at: { x: 420, y: 1300 },
  zone: 'meio',
  state: testFishing(),
  ...more,
})
