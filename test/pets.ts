import type { ActivePet, PetActionResult } from '#shared/pet/records.ts'

const appearance = {
  species: 'gato',
  body: '#f98a3c',
  accent: '#ffd24a',
  light: '#fff1d6',
  eyes: 'redondo',
  mark: 'nenhuma',
  pattern: 'barriga',
} as const

/** A contented pet in an empty room. */
export const testPet = (more: Partial<ActivePet> = {}): ActivePet => ({
  name: 'Pipoca',
  phase: 'active',
  taps: 25,
  tapsRequired: 25,
  egg: { palette: 'brasa', shape: 'classico', seed: 1, pattern: 'marks', sparkle: false },
  appearance,
  stage: 1,
  level: 7,
  xp: 700,
  levelXp: 630,
  nextLevelXp: 840,
  coins: 100,
  sleeping: false,
  health: 100,
  hunger: 40,
  energy: 70,
  happiness: 70,
  fun: 70,
  idleHours: 0,
  fainted: false,
  cooldowns: {},
  accessories: [],
  inventory: [],
  furniture: [],
  home: {
    room: 'aconchego',
    placed: [],
    floor: null,
    wall: null,
    size: 0,
    view: { z: 0, x: 0.5, locked: false },
    buildingUntil: null,
    owner: { appearance, stage: 1, accessories: [] },
    mailbox: { x: 26, y: 142, design: 'classica' },
  },
  pest: null,
  expeditionsLeft: 2,
  mailUnread: 0,
  canRename: true,
  ...more,
})

export const testResult = (more: Partial<PetActionResult> = {}): PetActionResult => ({
  pet: testPet(),
  xpGained: 0,
  coinsGained: 0,
  evolved: false,
  leveledUp: false,
  ...more,
})
