import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { Message, Poll } from '#shared/protocol/records.ts'
import { press, render, type } from '../../../../test/dom.tsx'
import { PollCard } from './poll-card.tsx'
import { PollCreator } from './poll-creator.tsx'

const message = { id: '1', channelId: '10', author: { id: '6' } } as Message
const options = [2, 1, 1].map((votes, id) => ({ id, text: 'ABC'[id]!, votes }))
const poll: Poll = { question: 'Qual?', options, multiple: false, voters: 4, myVotes: [] }

test('results show once the user has voted', async () => {
  const before = await render(<PollCard message={message} poll={poll} canVote />)
  expect(before.textContent).toContain('4 pessoas votaram · vote para ver o resultado')
  expect(before.querySelector('.poll-option small')).toBeNull()

  const after = await render(<PollCard message={message} poll={{ ...poll, myVotes: [1] }} canVote />)
  const results = [...after.querySelectorAll('.poll-option small')].map(({ textContent }) => textContent)
  expect(results).toEqual(['2 · 50%', '1 · 25%', '1 · 25%'])
})

let form: HTMLElement
const fields = () => [...form.querySelectorAll<HTMLInputElement>('input:not([type=checkbox])')]
const fill = (at: number, text: string) => type(fields()[at]!, text)
/** Whether Enter was left to the form. */
const enter = async (at: number) => {
  fields()[at]!.focus()
  return !(await press('Enter')).defaultPrevented
}
const submit = () => act(async () => form.querySelector('form')!.requestSubmit())

beforeEach(async () => {
  useSession.setState({ user: { id: '1' } as never, gateway: 'connected' })
  useUi.setState({ modals: [] })
  useUi.getState().openModal({ kind: 'createPoll', channelId: '10' })
  await render(<PollCreator channelId="10" />)
  form = document.querySelector('.modal')!
})

test('Enter adds options up to the tenth', async () => {
  expect(await enter(2)).toBe(true)
  for (let at = 2; at < 10; at++) {
    await fill(at, `opção ${at}`)
    expect(await enter(at)).toBe(false)
  }
  await fill(10, 'última')
  expect(await enter(10)).toBe(true)
  expect(fields()).toHaveLength(11)
})

test('a poll whose answer was lost is not made twice', async () => {
  const request = vi.spyOn(api, 'request').mockRejectedValueOnce(new Error('Sem conexão'))
  await fill(0, ' Onde? ')
  await fill(1, ' Praia ')
  await submit()
  expect(request).not.toHaveBeenCalled()
  await fill(2, 'Serra')
  await submit()
  expect(form.textContent).toContain('Sem conexão')
  const made = { question: 'Onde?', options: [{ text: 'Praia' }, { text: 'Serra' }] }
  request.mockResolvedValueOnce([{ ...message, author: { id: '1' }, poll: made }])
  await submit()
  expect(request.mock.calls.map(([method, , body]) => [method, body])).toEqual([
    ['POST', expect.objectContaining({ question: 'Onde?', options: ['Praia', 'Serra'], multiple: false })],
    ['GET', undefined],
  ])
  expect(useUi.getState().modals).toEqual([])
})
