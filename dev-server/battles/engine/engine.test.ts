/*
 * Plays short battles through begin and play and checks the state and events that come out. duel
 * sets up a fight whose fighters the tests then change directly, because me and target are the
 * battle's own objects. DOES pairs each effect kind with a skill and a check, and its Record type
 * makes a new kind fail type checking until it has a row. Fixed random sources keep the results
 * repeatable.
 */
import { expect, test } from 'vitest'
import type { BattleEvent } from '#shared/battle/records.ts'
import { ALL_SKILLS, type SkillId } from '#shared/battle/skills/catalog.ts'
import type { SkillEffect } from '#shared/battle/skills/types.ts'
import { mulberry32 } from '#shared/random.ts'
import { type Fighter, type FighterSpec, lastingOf } from './fighter.ts'
import { machineAction } from './machine.ts'
import { begin, newBattle, play, skillBlock } from './turn.ts'

/**
 * The lowest roll there is, so that effects with a chance come about.
 */
const always = () => 0
/** What is likely happens. */
const even = () => 0.5

/**
 * more is spread last, so it can replace any default, the skills too.
 */
const fighter = (species: string, skills: SkillId[] = [], more: Partial<FighterSpec> = {}): FighterSpec => ({
  name: species,
  species,
  palette: 'galaxia',
  level: 20,
  skills: skills.map((id) => ({ id, rank: 1 })),
  ...more,
})

/** The rabbit is the fastest, so it begins. */
function duel(skills: SkillId[], more: Partial<FighterSpec> = {}, foe: Partial<FighterSpec> = {}) {
  const battle = newBattle([fighter('coelho', skills, more), fighter('slime', [], foe)], false)
  const [me, target] = battle.sides
  begin(battle, even)
  // Plays for the side in battle.turn, not for a fixed one: once me has moved, the next call is
  // the slime's.
  const use = (skill: SkillId, random = even): BattleEvent[] =>
    play(battle, battle.turn, { k: 'skill', skill }, random)
  return { battle, me, target, use }
}

/** A skill for each kind of effect, and what is true once it was used. */
const DOES: Record<
  SkillEffect['k'],
  [SkillId, (me: Fighter, target: Fighter, events: BattleEvent[]) => boolean]
> = {
  buff: ['uni_postura', (me) => lastingOf(me, 'buff').some(({ effect }) => effect.pct === 25)],
  status: ['slime_toxic_swamp', (_, target) => target.status.poison === 3 || target.status.poison === 2],
  heal: ['uni_descansar', (me, _, events) => me.hp > 10 && events.some(({ k }) => k === 'heal')],
  crit: ['cat_scratch', (_, __, events) => events.some(({ crit }) => crit)],
  pierce: ['bunny_moon_blade', (_, __, events) => damage(events) > 0],
  drain: ['bat_bite', (me) => me.hp > 10],
  shield: ['uni_barreira', (me) => me.shield!.points > 0],
  mpGain: ['uni_respirar', (me) => me.mp > me.maxMp / 2],
  bonusIf: ['bunny_moon_blade_up', (_, __, events) => damage(events) > 0],
  mpBurn: ['owl_cosmic_seal', (_, target) => target.mp < target.maxMp],
  cleanse: ['uni_purificar', (me) => !me.status.poison && !lastingOf(me, 'buff').length],
  ignoreShield: ['ghost_curse', (_, target) => target.hp < target.maxHp],
  flinch: [
    'elem_rock_slam',
    (_, __, events) => events.some(({ k, text }) => k === 'skip' && /hesitou/.test(text)),
  ],
  cureBurn: ['axo_water_jet', (me) => !me.status.burn],
  regen: ['axo_regen', (me) => lastingOf(me, 'regen').length === 1],
  dot: ['sprout_root_leech', (_, target) => lastingOf(target, 'dot').length === 1],
  dispel: ['comet_nebula_burst_up', (_, target) => !lastingOf(target, 'buff').length],
  mpFromDamage: ['owl_peck', (_, __, events) => events.some(({ text }) => /recuperou .* MP/.test(text))],
  thorns: ['drag_scale_armor', (me) => lastingOf(me, 'thorns').length === 1],
  mpSteal: ['bat_blood_amuleto', (_, target) => target.mp < target.maxMp],
  freeMp: ['bunny_clover', (me) => lastingOf(me, 'freeMp').length === 1],
  immunity: ['bunny_lunar_eclipse', (me) => lastingOf(me, 'immunity').length === 1],
  neverMiss: ['comet_star_spark', (_, __, events) => damage(events) > 0],
  selfDamage: ['elem_dark_pact', (me) => me.hp < 10],
  guard: ['slime_gel_bounce', (me) => lastingOf(me, 'guard').length === 1],
  seal: ['fox_spirit_talisman', (_, target) => target.sealed?.id === 'cat_scratch'],
  hits: ['cat_nekomata_twin', (_, __, events) => events.filter(({ k }) => k === 'hit').length === 2],
  dodge: ['ghost_phase', (me) => me.dodges],
  survive: ['cat_nine_lives', (me) => lastingOf(me, 'survive').length === 1],
  decoy: ['slime_king_melt', (me) => me.decoy],
}

/**
 * Only hit events count, and one that a shield held adds 0. It can stand below DOES because the
 * functions there call it only once the tests run.
 */
const damage = (events: BattleEvent[]) =>
  events.reduce((sum, { k, dmg = 0 }) => sum + (k === 'hit' ? dmg : 0), 0)

test.each(Object.entries(DOES))('%s does what it says', (kind, [skill, isTrue]) => {
  // Guards the table itself: if the skill no longer had this effect, the check below would prove
  // nothing about it.
  expect(ALL_SKILLS.find(({ id }) => id === skill)!.effects.map(({ k }) => k)).toContain(kind)
  const { me, target, use } = duel(
    [skill],
    { level: 60 },
    { level: 80, skills: [{ id: 'cat_scratch', rank: 1 }] },
  )
  // Low HP and half MP leave room for heal, drain and mpGain to show, and 10 is the mark that
  // selfDamage must go below.
  Object.assign(me, { hp: 10, mp: me.maxMp / 2, status: { burn: 9, poison: 9 } })
  // A weakening on me for cleanse to remove, and below it a reinforcement on the target for
  // dispel.
  me.lasting = [{ effect: { k: 'buff', stat: 'def', pct: -20, turns: 9 }, turns: 9, stacks: 1 }]
  target.lasting = [{ effect: { k: 'buff', stat: 'def', pct: 20, turns: 9 }, turns: 9, stacks: 1 }]
  // Far more points than the blow takes off, so the target loses HP only if the shield is really
  // ignored.
  target.shield = kind === 'ignoreShield' ? { points: 9999, turns: 9, reflect: 0 } : null
  target.lastSkill = 'cat_scratch'
  if (kind === 'cleanse') me.status = { poison: 9 }
  const events = use(skill, always)
  expect(isTrue(me, target, events)).toBe(true)
})

test('a status renews, what lasts for the battle adds up three times, and counters count whole turns', () => {
  const { battle, me, target, use } = duel(['slime_acid_spit', 'uni_barreira'], { level: 20 }, { level: 80 })
  for (let turn = 0; turn < 4; turn++) {
    use('slime_acid_spit')
    use('effort')
    // Undoes the foe's blow, so that me lasts through all four rounds.
    me.hp = me.maxHp
  }
  // Four uses give 3 stacks in a single entry: the fourth adds nothing.
  expect(lastingOf(target, 'buff')).toMatchObject([{ stacks: 3 }])
  // Two turns of a shield are two blows of the foe.
  use('uni_barreira')
  // With so many points the shield ends by its turns, not by damage.
  me.shield!.points = 9999
  // The foe strikes first, third and fifth, and me in between. Its first two blows are held to 0,
  // and its last one gets through because the shield has run out.
  const blows = [use('effort'), use('effort'), use('effort'), use('effort'), use('effort')]
  expect(blows.map(damage).map((dmg) => dmg > 0)).toEqual([false, true, false, true, true])
  expect(battle.end).toBeNull()
})

test('nobody is without a move: silent, sealed and out of MP there is still effort', () => {
  const { me } = duel(['cat_scratch', 'bat_bite'])
  // Each obstacle stays once it is put up, so at the end effort is asked for under all three at
  // once.
  me.sealed = { id: 'cat_scratch', turns: 2 }
  expect(skillBlock(me, 'cat_scratch')).toBe('Habilidade selada')
  me.mp = 0
  expect(skillBlock(me, 'bat_bite')).toBe('MP insuficiente')
  me.status.silence = 2
  expect(skillBlock(me, 'effort')).toBeUndefined()
})

test('a last stand works once, a sleeper is woken by a hard hit, and thorns can end a battle', () => {
  const { battle, me, target, use } = duel(['cat_scratch'], { level: 60 }, { level: 10 })
  // Without healPct the last stand leaves exactly 1 HP. The 60 HP lost also end the sleep, within
  // the same strike.
  target.lasting = [{ effect: { k: 'survive', turns: 3, velPct: 25 }, turns: 9, stacks: 1 }]
  Object.assign(target, { hp: 60, status: { sleep: 9 } })
  use('cat_scratch')
  expect([target.hp, target.status.sleep, battle.end]).toEqual([1, undefined, null])
  target.hp = 1
  me.lasting = [{ effect: { k: 'thorns', pct: 50, turns: 9 }, turns: 9, stacks: 1 }]
  // It is the target's turn: half of its own blow comes back and costs its last HP, so side 0 wins
  // without striking.
  use('effort')
  expect(battle.end).toEqual({ outcome: 'ko', winner: 0 })
})

test('battles between machines end, and say each step', () => {
  // One seeded source runs through all 40 rounds, so they can differ from each other and still
  // repeat on each run.
  const random = mulberry32(3)
  for (let round = 0; round < 40; round++) {
    const of = (species: string) => fighter(species, ['uni_descansar', 'slime_acid_spit', 'uni_barreira'])
    const battle = newBattle([of('gato'), of('axolote')], round % 2 === 0)
    const events = begin(battle, random)
    while (!battle.end) events.push(...play(battle, battle.turn, machineAction(battle, random), random))
    expect(battle.turns).toBeLessThanOrEqual(61)
    for (const { text, hp, mp } of events) {
      // Catches a name or amount that never reached its text, and an empty text.
      expect(text).not.toMatch(/undefined|NaN|^$/)
      expect(Math.min(...hp, ...mp)).toBeGreaterThanOrEqual(0)
    }
  }
})
