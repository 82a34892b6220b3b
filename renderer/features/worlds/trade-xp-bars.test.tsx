import { beforeEach, expect, test } from 'vitest'
import { render, settle } from '../../../test/dom.tsx'
import { testFarm } from '../../../test/farm.ts'
import { testFishing } from '../../../test/fishing.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { showVisited, useFarm } from './stores/farm.ts'
import { TradeXpBars } from './trade-xp-bars.tsx'

beforeEach(() => enter())

const titles = () =>
  [...document.querySelectorAll<HTMLElement>('.trade-xp-bars > div')].map(({ title }) => title)

test('the trades fetch what they need, and a visit shows the own farmer, not the host', async () => {
  answer({
    'GET /fishing/@me': () => testFishing({ level: 3, xp: 130, levelXp: 100, nextLevelXp: 160 }),
    'GET /farm/@me': () => testFarm({ level: 35, xp: 20_000 }),
  })
  await render(<TradeXpBars />)
  const fishing = 'Pesca: 30 de 60 XP para o nível 4'
  expect(titles()).toEqual([fishing, 'Fazendeiro: nível máximo'])

  useFarm.setState({ s: testFarm({ level: 2, xp: 160 }) })
  showVisited('2', 'Bruno', testFarm({ level: 35 }))
  await settle()
  expect(titles()).toEqual([fishing, 'Fazendeiro: 8 de 138 XP para o nível 3'])
})
