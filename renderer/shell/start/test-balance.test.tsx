import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { ApiError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { Place } from '#core/ui/places.tsx'
import { press, render, settle, toasts, type } from '../../../test/dom.tsx'
import { answer } from '../../../test/signed-in.ts'
import './register.ts'

const PATH = 'GET /dev/bank'
const none = () => {
  throw new ApiError(404, 'NOT_FOUND', 'Não encontrado')
}

test.each([
  ['http://127.0.0.1:4000', () => ({ balance: 12 }), [PATH], 'Banco'],
  ['http://localhost:4000/', none, [PATH], ''],
  ['https://localhost.mal.test', () => ({ balance: 12 }), [], ''],
])('the server %s is asked for its bank only where it is local', async (apiUrl, bank, requests, text) => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  useSession.setState({ device: { apiUrl } as never })
  const asked = answer({ [PATH]: bank })
  const page = await render(<Place name="overlays" />)
  await settle()
  await settle()
  expect([page.textContent, asked]).toEqual([text, requests])
})

test('an amount is read as the bar writes it', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  useSession.setState({ device: { apiUrl: 'http://127.0.0.1:4000' } as never })
  answer({ [PATH]: () => ({ balance: 12 }), 'PUT /dev/bank': (body) => body })
  const page = await render(<Place name="overlays" />)
  await settle()
  await settle()
  const field = page.querySelector('input')!
  await act(async () => field.focus())
  await type(field, '50.000')
  await press('Enter')
  await settle()
  expect(toasts()).toEqual(['Saldo do banco: 50.000'])
})
