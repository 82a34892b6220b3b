import { act } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { usePet } from '#features/pet/index.ts'
import { betsState, minesGame } from '../../../../test/casino.ts'
import { buttons, click, render, settle, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { useBets } from '../store.ts'
import { MinesScreen } from './mines-screen.tsx'

beforeEach(() => {
  enter()
  useBets.setState({ mines: null })
  usePet.setState({ pet: testPet({ chips: 100 }) })
})

const find = (name: string) =>
  [...document.querySelectorAll('button')].find(
    (one) => (one.getAttribute('aria-label') ?? one.textContent) === name,
  )!

test('a double click stakes once, and the hint tells what the next cell brings', async () => {
  const asked = answer({
    'POST /bets/mines': ({ bet, mines }) => minesGame({ bet, mines, coins: 95 }),
  })
  const page = await render(<MinesScreen />)
  expect(find('Casa 1').disabled).toBe(true)
  expect(page.textContent).toContain('Próxima casa sem mina: 1.10x.')
  await act(async () => {
    find('Apostar 5').click()
    find('Apostar 5').click()
  })
  expect(asked).toEqual(['POST /bets/mines'])
  expect([usePet.getState().pet?.chips, find('Sacar +0 (1.00x)').disabled]).toEqual([95, true])
  // A quick hand is there within a third of a second.
  expect(find('Casa 1').disabled).toBe(false)
})

test('cells open until a mine is found; a second Enter on one opens no other', async () => {
  const asked = answer({
    'POST /bets/mines/m1/reveal': ({ cell }) =>
      cell === 6
        ? minesGame({ status: 'lost', revealed: [0], board: [6, 7, 8], multiplier: 1.1, payout: 0 })
        : minesGame({ revealed: [cell], multiplier: 1.1, next: 1.26 }),
  })
  useBets.setState({ mines: minesGame() })
  const page = await render(<MinesScreen />)
  find('Casa 1').focus()
  await click('Casa 1')
  expect(document.activeElement).toBe(find('Casa 1: gema'))
  await click('Casa 1: gema')
  expect(asked).toHaveLength(1)
  expect(page.querySelector('[role=status]')?.textContent).toBe('Gema! 1.10x')
  expect(find('Sacar +0,50 (1.10x)').disabled).toBe(false)
  await click('Casa 7')
  expect(page.textContent).toContain('Achou uma mina!')
  expect(buttons().filter((name) => /gema|mina/.test(name))).toEqual([
    'Casa 1: gema',
    'Casa 7: mina',
    'Casa 8: mina',
    'Casa 9: mina',
  ])
  expect(find('Casa 2').disabled).toBe(true)
})

test('a game that the server no longer has makes room for another', async () => {
  answer({
    'POST /bets/mines/m1/reveal': () => {
      throw new Error('Esse jogo já acabou. Comece outro')
    },
    'GET /bets/state': () => betsState(),
  })
  useBets.setState({ mines: minesGame() })
  await render(<MinesScreen />)
  await click('Casa 1')
  await settle()
  expect(toasts()).toEqual(['Esse jogo já acabou. Comece outro'])
  expect(buttons()).toContain('Apostar 5')
})
