import type { BattleProfile, KnownSkill } from '#shared/battle/records.ts'
import type { SkillId } from '#shared/battle/skills/catalog.ts'

export const equipped = (...ids: SkillId[]): KnownSkill[] =>
  ids.map((id, slot) => ({ id, slot, state: 'equipped', rank: 1, wins: 0 }))

export const pending = (...ids: SkillId[]): KnownSkill[] =>
  ids.map((id) => ({ id, state: 'pending', rank: 1, wins: 0 }))

/** A healthy cat that carries four skills. */
export const testProfile = (more: Partial<BattleProfile> = {}): BattleProfile => ({
  level: 7,
  types: ['arcano', 'fogo'],
  atk: 110.4,
  def: 72,
  vel: 148,
  hpPct: 100,
  mpPct: 100,
  maxHp: 100,
  maxMp: 80,
  fainted: false,
  items: {},
  skills: equipped('cat_scratch', 'cat_hypno_gaze', 'elem_fire_punch', 'uni_descansar'),
  stones: [],
  scrolls: [],
  scrollUnlocked: false,
  scrollIntroSeen: true,
  today: { duels: 0, betDuels: 0, wild: 0 },
  active: null,
  encounter: null,
  ...more,
})
