import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { equipped, pending, testProfile } from '../../../../../test/battle-profile.ts'
import { buttons, click, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { putPet, usePet } from '../../state/store.ts'
import { useBattle } from '../store.ts'
import { SkillOfferRoot } from './offer-root.tsx'
import { followServer } from './skill-order.ts'

const FOUR = testProfile().skills
const text = () => document.querySelector('.modal')?.textContent ?? ''

/** The server's profile, which the requests change. */
let profile: BattleProfile
const profileAfter = (more: Partial<BattleProfile>) => () => (profile = { ...profile, ...more })

async function open(more: Partial<BattleProfile>, answers: Parameters<typeof answer>[0] = {}) {
  profile = testProfile(more)
  const asked = answer({ 'GET /battle/@me': () => profile, ...answers })
  await render(<SkillOfferRoot />)
  await settle()
  await settle()
  return asked
}

beforeEach(() => {
  enter()
  useBattle.setState({ profile: null, view: null, skillsOpen: false, isAwakeningOff: false })
  usePet.setState({ evolving: null, found: null })
  putPet(testPet())
})

test('new skills are decided one after the other, each with its own first choice', async () => {
  let sent: unknown
  await open(
    { skills: [...FOUR, ...pending('cat_scratch_up', 'elem_arcane_bolt')] },
    {
      'POST /battle/@me/skills/cat_scratch_up/learn': (body) => {
        sent = body
        return profileAfter({ skills: [...FOUR, ...pending('elem_arcane_bolt')] })()
      },
    },
  )
  expect(text()).toContain('Há mais 1 esperando depois desta.')
  expect(text()).not.toContain('pergaminho na mochila')
  await click('Trocar por Garras Rasgantes')
  await settle()
  expect(sent).toEqual({ replace: 'cat_scratch' })
  expect(toasts()).toEqual(['Garras Rasgantes aprendida! Arranhão Veloz foi esquecida.'])
  expect(buttons()).toContain('Escolha qual substituir')
})

test('a double click refuses one skill, not the next one as well', async () => {
  const refuse = (id: string) => ({
    [`POST /battle/@me/skills/${id}/learn`]: () =>
      profileAfter({ skills: profile.skills.filter((skill) => skill.id !== id) })(),
  })
  const asked = await open(
    { skills: [...FOUR, ...pending('cat_scratch_up', 'elem_arcane_bolt')] },
    { ...refuse('cat_scratch_up'), ...refuse('elem_arcane_bolt') },
  )
  for (const detail of [1, 2]) {
    await click('Recusar a nova', 0, detail)
    await settle()
  }
  expect(asked.filter((path) => path.startsWith('POST'))).toHaveLength(1)
  expect(buttons()).toContain('Recusar a nova')
})

test('a decision that was made elsewhere closes its dialog', async () => {
  await open(
    { skills: [...FOUR, ...pending('elem_arcane_bolt')] },
    {
      'POST /battle/@me/skills/elem_arcane_bolt/learn': () => {
        profileAfter({ skills: FOUR })()
        throw networkError()
      },
    },
  )
  await click('Recusar a nova')
  await settle()
  expect(text()).toBe('')
  expect(toasts()).toHaveLength(1)
})

test('a full bag of scrolls offers to use one or to swap a single one', async () => {
  const scrolls = [
    { skill: 'uni_respirar', qty: 3 } as const,
    { skill: 'cat_nekomata_twin', qty: 2 } as const,
  ]
  const asked = await open({
    skills: [...FOUR, ...pending('elem_arcane_bolt')],
    scrollUnlocked: true,
    scrolls,
  })
  for (const detail of [1, 2]) await click('Transformar em pergaminho', 0, detail)
  expect(text()).toContain('Sua mochila já tem 5/5 pergaminhos.')
  const swaps = document.querySelectorAll<HTMLButtonElement>('.scroll-swap [title]')
  expect([...swaps].map(({ disabled }) => disabled)).toEqual([true, true])
  expect(asked.filter((path) => path.startsWith('POST'))).toEqual([])
  await click('Usar')
  expect(buttons()).toContain('Fechar')
})

test.each([
  ['a battle', () => useBattle.setState({ view: { phase: 'fighting' } as never })],
  ['an evolution', () => usePet.setState({ evolving: { from: 0, to: 1 } })],
  ['the awakening', () => putPet(testPet({ ruptureSeen: false }))],
])('%s holds the decisions back', async (_, begin) => {
  await open({
    skills: [...FOUR, ...pending('elem_arcane_bolt')],
    scrollUnlocked: true,
    scrollIntroSeen: false,
  })
  expect(buttons()).toEqual(['Entendi'])
  await act(async () => begin())
  expect(buttons()).toEqual([])
})

test('the battle that the user was in opens also when the first question has failed', async () => {
  vi.useFakeTimers()
  answer({ 'GET /battle/@me': () => Promise.reject(networkError()) })
  await render(<SkillOfferRoot />)
  const active = { id: '5', phase: 'fighting', sides: [{}, {}] }
  answer({ 'GET /battle/@me': () => ({ ...testProfile(), active }) })
  await act(() => vi.advanceTimersByTimeAsync(10_000))
  expect([useBattle.getState().view, toasts()]).toEqual([active, []])
})

test('a pet whose awakening does not come is asked all the same', async () => {
  putPet(testPet({ ruptureSeen: false }))
  await open({ skills: [...FOUR, ...pending('elem_arcane_bolt')] })
  expect(buttons()).toEqual([])
  await act(async () => useBattle.setState({ isAwakeningOff: true }))
  await settle()
  expect(buttons()).toContain('Recusar a nova')
})

test('a new skill waits for the end of the game that the user is in', async () => {
  const endGame = showsGame('call')
  await open({ skills: [...FOUR, ...pending('elem_arcane_bolt')] })
  expect(buttons()).toEqual([])
  await act(async () => endGame())
  await settle()
  expect(buttons()).toContain('Recusar a nova')
})

test('a new pet is not asked what the old one had to decide', async () => {
  await open({ skills: [...FOUR, ...pending('elem_arcane_bolt')] })
  expect(buttons()).toContain('Recusar a nova')
  answer({})
  await act(async () => putPet({ ...testPet(), phase: 'egg' }))
  await act(async () => putPet(testPet()))
  expect(buttons()).toEqual([])
})

test('the first power is chosen by no key that was meant for the game before', async () => {
  const endGame = showsGame('call')
  const starter = { id: 'uni_respirar', name: 'Respirar Fundo', type: null, power: 0, acc: 100, mpPct: 0 }
  await open({ skills: [] }, { 'GET /pets/@me/rupture/starter-skills': () => [{ ...starter, desc: '' }] })
  await act(async () => endGame())
  expect(buttons()).toEqual(['Despertar Este Poder'])
  expect(document.activeElement!.closest('button')).toBeNull()
  expect(document.activeElement!.closest('[role=alertdialog]')).not.toBeNull()
})

test('the first power is chosen once, also when the profile does not follow', async () => {
  const starter = { type: null, power: 0, acc: 100, mpPct: 0, desc: '' }
  await open(
    { skills: [] },
    {
      'GET /pets/@me/rupture/starter-skills': () => [
        { ...starter, id: 'cat_scratch', name: 'Arranhão Veloz', power: 38, mpPct: 11 },
        { ...starter, id: 'uni_respirar', name: 'Respirar Fundo' },
      ],
      'POST /pets/@me/rupture/first-skill': ({ skillId }) => {
        expect(skillId).toBe('uni_respirar')
        answer({ 'GET /battle/@me': () => Promise.reject(networkError()) })
      },
    },
  )
  expect(text()).toMatch(/Poder: 38.*11% MP.*Técnica.*Grátis/)
  await click('Despertar Este Poder', 1)
  await settle()
  expect(toasts()).toContain('Primeiro poder despertado com sucesso!')
  expect(text()).toBe('')
})

test.each([
  ['an untouched order follows', 'a b c', 'b a', 'b a'],
  ['a changed one keeps what is left and adds what came', 'c a b', 'b a d', 'a b d'],
])('%s', (_, order, now, result) => {
  expect(followServer(order.split(' '), ['a', 'b', 'c'], now.split(' ')).join(' ')).toBe(result)
})

test('an order is saved with an empty slot for each missing skill', async () => {
  let sent: unknown
  await open(
    { skills: [...equipped('cat_scratch', 'uni_respirar'), { ...equipped('effort')[0]!, slot: 2 }] },
    { 'PUT /battle/@me/skills': (body) => ((sent = body), profile) },
  )
  await act(async () => useBattle.setState({ skillsOpen: true }))
  await settle()
  const isSaveOff = () =>
    [...document.querySelectorAll('button')].find((b) => b.textContent === 'Salvar')!.disabled
  expect(text()).toContain('Habilidades (2/4)')
  await click('Descer na ordem')
  expect(isSaveOff()).toBe(false)
  await click('Subir na ordem', 1)
  expect(isSaveOff()).toBe(true)
  await click('Descer na ordem')
  await click('Salvar')
  await settle()
  expect(sent).toEqual({ slots: ['uni_respirar', 'cat_scratch', null, null] })
  expect(useBattle.getState().skillsOpen).toBe(false)
})
