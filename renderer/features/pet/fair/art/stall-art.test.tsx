import { expect, test } from 'vitest'
import { render } from '../../../../../test/dom.tsx'
import { PlayerStand } from './player-stand.tsx'
import { StallArt } from './stall-art.tsx'

test.each([
  ['a stall with the least stock', { stockPct: 0.1 }, 'FRUTAS', true],
  ['one that is sold out', { stockPct: 0 }, 'ESGOTADOFRUTAS', false],
  [
    'a building site',
    { isUnderConstruction: true, constructionRemainingSec: 45 },
    '🔨 EM OBRAS45s restantes',
    false,
  ],
  ['one that is nearly done', { isUnderConstruction: true }, '🔨 EM OBRASFinalizando…', false],
])('%s says how it is', async (_, state, text, hasGoods) => {
  const host = await render(<StallArt stallType="frutas" {...state} />)
  expect(host.textContent).toBe(text)
  expect(Boolean(host.querySelector('.stall-goods'))).toBe(hasGoods)
})

test('an unknown kind draws nothing', async () => {
  expect((await render(<StallArt stallType="toString" />)).innerHTML).toBe('')
})

test.each([
  [{ kinds: 12, building: true, empty: true }, 'EM OBRAS', 8],
  [{ kinds: 0, empty: true }, 'VAZIA', 0],
])('the stand with %j', async (state, sign, crates) => {
  const host = await render(<PlayerStand {...state} />)
  expect(host.textContent).toBe(sign)
  expect(host.querySelectorAll('g')).toHaveLength(crates)
})
