import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { networkError } from '#core/net/errors.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import type { Mailbox, MailLetter } from '#shared/pet/mail.ts'
import { buttons, click, render, settle, toasts } from '../../../../test/dom.tsx'
import { testProfile } from '../../../../test/battle-profile.ts'
import { testPet } from '../../../../test/pets.ts'
import { useBattle } from '../battles/store.ts'
import { putPet, usePet } from '../state/store.ts'
import { tabOf, timeLeft } from './letters.ts'
import { MailModal } from './mail-modal.tsx'
import { onPetMail, useMailOpen } from './store.ts'

const AT = '2026-03-01T12:00:00Z'
const news: MailLetter = { id: '1', kind: 'from-the-future', art: [], createdAt: AT }
const stone: MailLetter = {
  ...news,
  id: '2',
  kind: 'nilo-pedra',
  art: ['pedra-fogo'],
  state: 'open',
  deal: { k: 'skill', skill: 'cat_scratch', via: 'pedra', fits: false, price: 12.5 },
}
const box = (...letters: MailLetter[]): Mailbox => ({
  letters,
  unread: letters.filter(({ readAt }) => !readAt).length,
  missions: { active: 0, max: 3 },
})
const shown = () =>
  ['[role=tab][aria-selected=true]', 'article h3'].map((at) => document.querySelector(at)?.textContent)

async function open(mailbox: Mailbox) {
  putPet(testPet())
  vi.spyOn(api, 'get').mockResolvedValue(mailbox)
  await render(<MailModal />)
  await settle()
  return vi.spyOn(api, 'post')
}

test('a letter that was read stays new only while it offers something', () => {
  const read = { readAt: AT, state: 'open' as const }
  expect([news, { ...news, ...read }, { ...stone, ...read }].map(tabOf)).toEqual(['new', 'old', 'new'])
})

test('a purchase is asked about first, and the open letter is followed to the old ones', async () => {
  const post = await open(box(stone, news))
  expect(document.body.textContent).toContain('Não: a pedra vai para a Mochila de Batalha')
  await click('Comprar por 12,50 moedas')
  await click('Voltar')
  expect(post).not.toHaveBeenCalled()
  const mail = box({ ...stone, state: 'accepted', readAt: AT }, news)
  post.mockResolvedValue({ pet: testPet({ mailUnread: 1 }), mail, outcome: { text: 'É sua!' } })
  await click('Comprar por 12,50 moedas')
  await click('Confirmar')
  expect(post).toHaveBeenCalledExactlyOnceWith('/pets/@me/mail/2/accept', {})
  expect(shown()).toEqual(['Antigas', 'A pedra que não combina'])
  expect(toasts()).toContain('É sua!')
})

test('what was bought when only the answer was lost is in the battle bag', async () => {
  const post = await open(box(stone))
  const bought = testProfile()
  vi.spyOn(api, 'get').mockImplementation(async (path) => (path === '/battle/@me' ? bought : box(stone)))
  post.mockRejectedValue(networkError())
  await click('Comprar por 12,50 moedas')
  await click('Confirmar')
  await settle()
  expect(useBattle.getState().profile).toEqual(bought)
})

test('XP from a letter lets the pet evolve in sight', async () => {
  const post = await open(box({ ...news, state: 'open', deal: { k: 'apology', xp: 15 } }))
  const { stage, xp } = testPet()
  post.mockResolvedValue({ pet: testPet({ stage: stage + 1, xp: xp + 15 }), mail: box(news) })
  await click('Pedir desculpas')
  expect(usePet.getState().evolving).toEqual({ from: stage, to: stage + 1 })
})

test('a letter that is marked as read gives way to the next new one', async () => {
  const post = await open(box(news, stone))
  expect(shown()).toEqual(['Novas2', 'Carta'])
  post.mockResolvedValue(box({ ...news, readAt: AT }, stone))
  await click('Marcar como lida')
  expect(shown()).toEqual(['Novas1', 'A pedra que não combina'])
  expect(buttons()).not.toContain('Marcar todas como lidas')
  expect(usePet.getState().pet?.mailUnread).toBe(1)
})

test('a letter that comes while the pile is loading keeps its mark', async () => {
  putPet(testPet({ mailUnread: 1 }))
  let load = (_pile: Mailbox) => {}
  const pile = new Promise<Mailbox>((resolve) => (load = resolve))
  vi.spyOn(api, 'get').mockImplementation(async (path) =>
    path === '/pets/@me' ? testPet({ mailUnread: 2 }) : pile,
  )
  await render(<MailModal />)
  await act(async () => onPetMail({ unread: 2 }))
  load(box(news))
  await settle()
  expect(usePet.getState().pet?.mailUnread).toBe(2)
})

test('a letter that opens by itself waits until the game is over', () => {
  vi.useFakeTimers()
  const endGame = showsGame('call')
  onPetMail({ unread: 1, open: '2' })
  expect(useMailOpen.getState().open).toBe(false)
  endGame()
  vi.advanceTimersByTime(2000)
  expect(useMailOpen.getState()).toEqual({ open: true, id: '2' })
})

test.each([
  [0, undefined],
  [70, '2 min'],
  [3570, '1 h'],
  [86_400, '1 d'],
  [90_000, '1 d 1 h'],
])('%i seconds left read %s', (seconds, text) => {
  expect(timeLeft(AT, Date.parse(AT) - seconds * 1000)).toBe(text)
})
