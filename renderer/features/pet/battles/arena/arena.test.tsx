/*
 * Renders the battle HUD and a fighter into a test page and checks what a player would read or
 * see: texts, tooltips, the effect attribute and the floaters. The cases start from one shared
 * side and override only the fields they are about. The last test renders nothing and asks the
 * appearance lookup directly.
 */
import { act, useState } from 'react'
import { expect, test } from 'vitest'
import type { BattleSide } from '#shared/battle/records.ts'
import { render } from '../../../../../test/dom.tsx'
import { BattleHud } from './battle-hud.tsx'
import { BattleFighter } from './fighter.tsx'
import { battleAppearance, type FighterPulse } from './looks.ts'

/**
 * Half of its life is left, which makes both forms easy to foresee: 40/80 as points, about 50% as
 * a share.
 */
const SIDE: BattleSide = {
  name: 'Pipoca',
  level: 7,
  types: ['fogo', null],
  hp: 40,
  maxHp: 80,
  status: [],
  buffs: [],
  shield: 0,
  species: 'gato',
  palette: 'brasa',
  accessories: [],
}

/**
 * `more` is spread last, so a case can replace the role and the fractional 40.4 points given here.
 */
async function hud(props: Partial<BattleSide>, more: Partial<Parameters<typeof BattleHud>[0]> = {}) {
  return await render(<BattleHud role="me" side={{ ...SIDE, ...props }} hp={40.4} {...more} />)
}
const titles = (host: Element) =>
  [...host.querySelectorAll<HTMLElement>('li [title]')].map(({ title }) => title)

// 40.4 rounds to 40 points, while 40.4 of 80 is 50.5% and rounds up to 51%.
test.each([
  ['one’s own points', {}, {}, '40/80'],
  ['no points below 0', {}, { hp: -3 }, '0/80'],
  ['the other’s share', {}, { role: 'foe' as const }, '51%'],
  ['an empty bar without a maximum', { maxHp: 0 }, { role: 'foe' as const }, '0%'],
])('the HUD shows %s', async (_, side, more, text) => {
  const host = await hud(side, more)
  // No case passes mana, so the life row is the only meter row to be found.
  expect(host.querySelector('.meter-row > span:last-child')!.textContent).toBe(text)
})

test('conditions say how long and how strong they are', async () => {
  const host = await hud({
    shield: 11.6,
    status: [
      { id: 'burn', turns: 1 },
      { id: 'sleep', turns: 2 },
    ],
    buffs: [
      { stat: 'def', pct: -15 },
      { stat: 'atk', pct: 0 },
    ],
  })
  // The order counts too: shield first, then status, then buffs. One turn takes the singular, and
  // a change of 0 gets a plus.
  expect(titles(host)).toEqual([
    'Escudo: absorve dano',
    'Queimadura (1 turno)',
    'Sono (2 turnos)',
    'Defesa -15%',
    'Ataque +0%',
  ])
})

test('the same blow twice in a row plays its effect twice', async () => {
  // Only the count differs between the two pulses, as with two equal blows.
  const pulse = (count: number): FighterPulse => ({ count, kind: 'hit', color: '#fff' })
  let strike!: () => void
  function Fight() {
    const [fx, setFx] = useState(pulse(1))
    strike = () => setFx(pulse(2))
    return <BattleFighter role="foe" side={SIDE} fx={fx} floaters={[]} />
  }
  const fighter = (await render(<Fight />)).querySelector<HTMLElement>('.battle-fighter')!
  const changes: MutationRecord[] = []
  const observer = new MutationObserver((records) => changes.push(...records))
  // Watching begins after the first render, so the first pulse's own write isn't counted.
  observer.observe(fighter, { attributes: true, attributeFilter: ['data-fx'] })
  await act(async () => strike())
  // Taken off, and put on again.
  expect([...changes, ...observer.takeRecords()]).toHaveLength(2)
  expect(fighter.dataset.fx).toBe('hit')
})

test('in calm mode, where no floater rises, a new one takes the place of the one before', async () => {
  // The ids 0 to 3 fall into rows 0, 1, 2 and 0, so the last floater shares its row with the first
  // and replaces it in calm mode.
  const floaters = ['-34', 'Crítico!', 'Super efetivo!', '-6'].map((text, id) => ({
    id,
    text,
    tone: 'dmg' as const,
  }))
  const fight = { role: 'foe', side: SIDE, fx: { count: 0, kind: null, color: '#fff' }, floaters } as const
  const shown = async (calm: boolean) =>
    [...(await render(<BattleFighter {...fight} calm={calm} />)).querySelectorAll('.play-floater')].map(
      ({ textContent }) => textContent,
    )
  expect([await shown(false), await shown(true)]).toEqual([
    ['-34', 'Crítico!', 'Super efetivo!', '-6'],
    ['Crítico!', 'Super efetivo!', '-6'],
  ])
})

test('a pet without a look of its own wears the colours of its egg, or of the first one', () => {
  // Plain objects inherit a `constructor`, so an unguarded lookup by palette name would find a
  // function instead of nothing.
  expect(battleAppearance(SIDE)).toMatchObject({ species: 'gato', body: '#f98a3c', eyes: 'redondo' })
  expect(battleAppearance({ ...SIDE, palette: 'constructor' }).body).toBe(
    battleAppearance({ ...SIDE, palette: '' }).body,
  )
})
