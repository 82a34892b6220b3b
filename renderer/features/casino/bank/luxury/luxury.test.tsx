import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useActivePet, usePet } from '#features/pet/index.ts'
import { click, render, toasts } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { LuxuryShop } from './luxury-shop.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))

function Shop() {
  const pet = useActivePet()
  return pet && <LuxuryShop pet={pet} crisis onClose={() => {}} />
}

test('a paid fireplace is the user’s although its fire could not be coloured', async () => {
  vi.useFakeTimers({ now: 1_000_000 })
  enter()
  const old = { id: '1', item: 'lareira-cristal', variant: 'cristal' }
  const after = testPet({ coins: 24, furniture: [old, { ...old, id: '2' }] })
  usePet.setState({ pet: testPet({ coins: 3000, furniture: [old] }) })
  const tint = vi.fn(() => {
    throw new Error('O fogo não pegou')
  })
  answer({
    'POST /bank/luxury/buy': () => after,
    'POST /pets/@me/luxury/tint': tint,
    'GET /pets/@me': () => after,
  })
  await render(<Shop />)
  expect(document.body.textContent).toContain('20% mais altos')
  await click('2.976')
  // After four seconds the question is over.
  await pass(4100)
  await click('2.976')
  await pass(500)
  await click('Confirmar?')
  await pass()
  expect(tint).toHaveBeenCalledExactlyOnceWith({ itemId: '2', color: '#38bdf8' }, '/pets/@me/luxury/tint')
  expect(usePet.getState().pet!.coins).toBe(24)
  expect(toasts()).toEqual(['Lareira de Cristal: é seu. O seu saldo sentiu.', 'O fogo não pegou'])
})
