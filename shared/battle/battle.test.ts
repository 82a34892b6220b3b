import { expect, test } from 'vitest'
import { STRONG_AGAINST, typeFactor, weaknessesOf } from './elements.ts'
import { petElements } from './fighters.ts'
import { masteryWinsNeeded, skillMpCost, skillPower } from './mastery.ts'
import { ALL_SKILLS, canLearnSkill, findSkill, SKILL_INDEX } from './skills/catalog.ts'

test('the type chart follows its two cycles', () => {
  expect(STRONG_AGAINST).toMatchObject({
    fogo: ['gelo', 'natureza'],
    terra: ['fogo', 'agua'],
    cosmico: ['luz'],
  })
  expect(weaknessesOf('fogo')).toEqual(['terra', 'agua'])
})

test.each([
  ['natureza', 'agua', 1.3],
  ['agua', 'natureza', 0.77],
  ['luz', 'cosmico', 0.77],
  ['luz', 'arcano', 1],
  ['fogo', 'luz', 1],
  ['fogo', 'fogo', 1],
  [null, 'fogo', 1],
] as const)('%s against %s counts %d times', (attack, defender, factor) => {
  expect(typeFactor(attack, defender)).toBe(factor)
})

test.each([
  ['gato', 'lagoa', ['arcano', 'agua']],
  ['raposa', 'rubi', ['fogo', null]],
  ['dragao', 'noite', ['sombra', null]],
  ['coelho', 'constructor', ['luz', 'terra']],
])('a %s of palette %s has the elements %j', (species, palette, elements) => {
  expect(petElements(species, palette)).toEqual(elements)
})

test('mastery adds power and saves MP, but only a free skill costs nothing', () => {
  expect([0, 1, 3].map((rank) => skillPower({ power: 38 }, rank))).toEqual([38, 38, 42])
  expect(skillMpCost({ mpPct: 12 }, 3, 'galaxia', 80)).toBe(8)
  expect(skillMpCost({ mpPct: 12 }, 3, 'rubi', 80)).toBe(9)
  expect(skillMpCost({ mpPct: 1 }, 1, 'rubi', 40)).toBe(1)
  expect(skillMpCost({ mpPct: 0 }, 1, 'rubi', 40)).toBe(0)
  expect([1, 2, 3].map(masteryWinsNeeded)).toEqual([5, 15, null])
})

test('every skill has its own id and text, does something, and improves on the one it replaces', () => {
  expect(SKILL_INDEX.size).toBe(ALL_SKILLS.length)
  expect(new Set(ALL_SKILLS.map(({ desc }) => desc)).size).toBe(ALL_SKILLS.length)
  expect(findSkill('constructor')).toBeUndefined()
  for (const skill of ALL_SKILLS) {
    expect(skill.desc + skill.counter, skill.id).not.toMatch(/undefined|NaN/)
    expect(skill.category === 'attack' ? skill.power : skill.effects.length, skill.id).toBeGreaterThan(0)
    if (!skill.replaces) continue
    const base = findSkill(skill.replaces)!
    expect(base.owner, skill.id).toBe(skill.owner)
    expect(skill.lv, skill.id).toBeGreaterThan(base.lv!)
    expect(skill.power, skill.id).toBeGreaterThanOrEqual(base.power)
    expect(
      skill.effects.map(({ k }) => k),
      skill.id,
    ).toEqual(expect.arrayContaining(base.effects.map(({ k }) => k)))
  }
})

test.each([
  [
    'cat_nekomata_twin',
    'Poder 83. O dano vem em 2 golpes. Tem 15% de chance de causar Queimadura a cada golpe.',
  ],
  ['slime_acid_spit_up', 'Reduz a defesa do alvo em 15% pelo resto da luta (acumula até 3 vezes).'],
  ['elem_dark_pact', 'Custa 6% do próprio HP. Aumenta o ataque em 35% por 2 turnos.'],
  ['effort', 'Ataque simples e grátis (poder 35).'],
])('the card of %s states its numbers', (id, text) => {
  expect(findSkill(id)!.desc).toContain(text)
})

test.each([
  ['cat_nekomata_twin', 'gato', 'perola', true],
  ['drag_basico', 'gato', 'perola', true],
  ['drag_flame_breath', 'raposa', 'lagoa', true],
  ['elem_aqua_jet', 'raposa', 'lagoa', true],
  ['elem_ice_shard', 'raposa', 'lagoa', false],
  ['elem_fire_punch', 'dragao', 'noite', false],
])('%s for a %s of palette %s: %s', (id, species, palette, allowed) => {
  expect(canLearnSkill(findSkill(id)!, species, palette)).toBe(allowed)
})
