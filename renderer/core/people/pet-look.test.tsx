import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { render, settle } from '../../../test/dom.tsx'
import { answer } from '../../../test/signed-in.ts'
import { usePetLook } from './pet-look.ts'

const Name = () => <p>{usePetLook('7')?.name}</p>
const shown = async () => {
  const host = await render(<Name />)
  await settle()
  return host.textContent
}

test('a pet that can’t be asked for again stays in sight, and the next figure asks', async () => {
  const now = vi.spyOn(Date, 'now').mockReturnValue(0)
  answer({ 'GET /pets/look/7': () => ({ name: 'Pipoca' }) })
  expect(await shown()).toBe('Pipoca')
  now.mockReturnValue(60_000)
  answer({ 'GET /pets/look/7': () => Promise.reject(new Error('Sem rede')) })
  expect(await shown()).toBe('Pipoca')
  answer({ 'GET /pets/look/7': () => ({ name: 'Amora' }) })
  expect(await shown()).toBe('Amora')
})

test('a pet that stays in sight is seen in its new clothes', async () => {
  vi.useFakeTimers()
  answer({ 'GET /pets/look/7': () => ({ name: 'Pipoca' }) })
  const host = await render(<Name />)
  answer({ 'GET /pets/look/7': () => ({ name: 'Amora' }) })
  await act(() => vi.advanceTimersByTimeAsync(120_000))
  expect(host.textContent).toBe('Amora')
})
