/*
 * Tests the two parts of hatching that talk to the server: how taps are grouped, repeated and
 * finished, and how a name is checked before sending. Fake timers stand in for the waits, so the
 * times passed here must follow those in the tap and scene code.
 */
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import type { Pet } from '#shared/pet/records.ts'
import { buttons, click, render, type } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { putPet, usePet } from '../state/store.ts'
import { HatchScene } from './hatch-scene.tsx'
import { PetNamingDialog } from './naming-dialog.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => void vi.useFakeTimers())

/**
 * The 25 also appears in the button labels below, so the test pet must require that many taps.
 */
const egg = (taps: number): Pet => testPet({ name: '', phase: taps < 25 ? 'egg' : 'hatched', taps })

function Hatching() {
  return <HatchScene pet={usePet(({ pet }) => pet)!} />
}

test('taps go out together, survive a lost request, and the last one hatches the egg', async () => {
  const sent: number[] = []
  answer({
    'POST /pets/@me/taps': (body) => {
      // push gives the new length, so only the first request is rejected.
      const { total } = body as { total: number }
      return sent.push(total) === 1 ? Promise.reject(networkError()) : egg(total)
    },
  })
  putPet(egg(22))
  await render(<Hatching />)
  await click('Clicar no ovo (22 de 25)')
  await click('Clicar no ovo (23 de 25)')
  // After 300 ms of quiet 24 is sent and lost; 250 ms later it goes out again.
  await pass(550)
  expect(sent).toEqual([24, 24])
  await click('Clicar no ovo (24 de 25)')
  expect(sent).toEqual([24, 24, 25])
  expect(buttons()).not.toContain('Depois')
  // Long enough to reach 'waits', the last step of the normal timeline.
  await pass(3200)
  expect(buttons()).toEqual(['Quem é você?'])
})

test.each([
  ['   ', 'Escolha um nome', []],
  ['Zé 😀', 'Use só letras, números e espaços', []],
  ['  ねこ   2 ', undefined, [{ name: 'ねこ 2' }]],
])('the name "%s" is checked before it is sent', async (typed, error, bodies) => {
  const sent: unknown[] = []
  answer({ 'PUT /pets/@me/name': (body) => sent.push(body) && testPet() })
  await render(<PetNamingDialog pet={egg(25)} />)
  await type(document.querySelector('input')!, typed)
  await click('Escolher nome')
  expect([document.querySelector('[role=alert]')?.textContent, sent]).toEqual([error, bodies])
})
