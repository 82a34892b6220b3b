import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { networkError } from '#core/net/errors.ts'
import { click, render } from '../../../../../test/dom.tsx'
import { VisitRequestPrompt } from './visit-request-prompt.tsx'
import { onFarmVisit } from './visit-requests.ts'

test('requests to visit are asked one by one and go by themselves', async () => {
  vi.useFakeTimers()
  const post = vi.spyOn(api, 'post').mockResolvedValue(undefined)
  const ask = (from: string, name: string) => onFarmVisit({ kind: 'ask', from, name, avatarUrl: null })
  for (const [from, name] of [
    ['2', 'Bruno'],
    ['3', 'Caio'],
    ['2', 'Bruno'],
  ] as const)
    await ask(from, name)
  await render(<VisitRequestPrompt />)
  const shown = () => document.querySelector('.visit-request b')?.textContent
  expect(shown()).toBe('Caio')
  // Nobody is left waiting at the gate because an answer was lost.
  post.mockRejectedValueOnce(networkError())
  await click('Recusar')
  expect(shown()).toBe('Caio')
  await click('Aceitar')
  expect(post).toHaveBeenCalledWith('/farm/visit/answer', { from: '3', ok: true })
  expect(shown()).toBe('Bruno')
  await click('Aceitar', 0, 2)
  expect(shown()).toBe('Bruno')
  await act(async () => vi.advanceTimersByTime(54_999))
  expect(shown()).toBe('Bruno')
  await act(async () => vi.advanceTimersByTime(1))
  expect(shown()).toBeUndefined()
})
