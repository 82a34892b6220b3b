import { beforeEach, expect, type MockInstance, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { parseDuration } from '#shared/durations.ts'
import { person } from '../../../../test/records.ts'
import { draftOf, setDraft } from '../drafts.ts'
import { availableCommands, parseCommand, runCommand } from './index.ts'

const C = '7'
let post: MockInstance
const toasts = () => useUi.getState().toasts.map(({ text }) => text)

async function type(text: string, musicChannel = false): Promise<void> {
  const { command, args } = parseCommand(text, '5', musicChannel)!
  setDraft(C, text)
  await runCommand(command, { channelId: C, serverId: '5', args, openGif: () => {} })
}

beforeEach(() => {
  const answer = { id: '9', channelId: C, author: { id: '1' }, state: {} }
  post = vi.spyOn(api, 'post').mockResolvedValue(answer)
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => {} })
  useSession.setState({ user: { id: '1' } as never, gateway: 'connected' })
  useUi.setState({ toasts: [], modals: [] })
  useEntities.getState().upsertUsers([person('6', 'rui', { displayName: 'Lima, Rui' })])
})

test('offers what fits the place', () => {
  const names = (...place: Parameters<typeof availableCommands>) =>
    availableCommands(...place).map(({ name }) => name)
  expect(names('5')).toEqual(expect.arrayContaining(['dado', 'silenciar', 'ajuda']))
  expect(names('5')).not.toContain('play')
  expect(names(null)).not.toContain('silenciar')
  expect(names('5', true)).toEqual(expect.arrayContaining(['play', 'ajuda', 'limpar', 'lembrete']))
  expect(names('5', true)).not.toContain('dado')
  expect([parseCommand('/play x', '5'), parseCommand('/xyz', '5'), parseCommand('a /dado', '5')]).toEqual([
    null,
    null,
    null,
  ])
})

test.each([
  ['/Dado 20', { k: 'dado', sides: 20 }],
  ['/dado d20', { k: 'dado', sides: 20 }],
  ['/dado', { k: 'dado', sides: 6 }],
  ['/escolher pizza ou sushi; pão', { k: 'escolher', options: ['pizza', 'sushi', 'pão'] }],
  ['/numero 10', { k: 'numero', min: 1, max: 10 }],
  ['/numero 1-10', { k: 'numero', min: 1, max: 10 }],
  ['/numero -5 5', { k: 'numero', min: -5, max: 5 }],
  ['/ship <@6>', { k: 'ship', a: '1', b: '6' }],
  ['/8ball\nvou?', { k: '8ball', question: 'vou?' }],
  ['/8ball o <@6> vem?', { k: '8ball', question: 'o @Lima, Rui vem?' }],
  ['/escolher <@6>, eu', { k: 'escolher', options: ['@Lima, Rui', 'eu'] }],
])('%j asks for a roll', async (text, roll) => {
  await type(text)
  expect(post).toHaveBeenCalledWith(`/channels/${C}/roll`, {
    ...roll,
    nonce: expect.stringMatching(/^r\d+-\d+$/),
  })
  expect(draftOf(C).text).toBe('')
})

test.each([
  ['/dado 1001', 'O dado precisa ter de 2 a 1000 lados. Ex.: /dado 20'],
  ['/numero 5 5', 'Escolha dois números diferentes. Ex.: /numero 1 10'],
  [
    '/numero 99999999999999999999 1',
    'Os números precisam ficar entre -1 bilhão e 1 bilhão. Ex.: /numero 1 10',
  ],
  ['/me', 'Escreva o texto depois do comando.'],
  ['/lembrete 3 pizza', 'Diga quando: /lembrete 20m tirar a pizza do forno (s, m, h ou d)'],
  ['/lembrete 45d pizza', 'O lembrete pode ser de até 30 dias.'],
  ['/enquete Onde? | Praia', 'Use: /enquete Onde vamos? | Praia | Serra'],
])('%j is refused and stays in the draft', async (text, hint) => {
  await type(text)
  expect(toasts()).toEqual([hint])
  expect(draftOf(C).text).toBe(text)
})

test('a reminder is confirmed with its delay', async () => {
  vi.useFakeTimers()
  await type('/lembrete 1h30m pizza')
  expect(toasts()).toEqual(['Combinado! Te aviso em 1 h 30 min.'])
})

test('what is typed while a command asks the server begins anew', async () => {
  const running = type('/moeda')
  expect(draftOf(C).text).toBe('')
  setDraft(C, 'outra coisa')
  await running
  expect(draftOf(C).text).toBe('outra coisa')
})

test('a command that failed comes back, but not into what was begun since', async () => {
  post.mockRejectedValue(new Error('Sem rede'))
  await type('/moeda')
  expect(draftOf(C).text).toBe('/moeda')
  const running = type('/moeda')
  setDraft(C, 'quem ganhou?')
  await running
  expect(draftOf(C).text).toBe('quem ganhou?')
  expect(toasts()).toContain('O comando não foi executado')
})

test('music without a name sends no argument', async () => {
  await type('/play', true)
  expect(post).toHaveBeenCalledWith(`/baladinha/${C}/cmd`, { cmd: 'play', arg: undefined })
})

test.each([
  ['1h 30M', 5_400_000],
  ['30s1h', 3_630_000],
  ['2min10seg', 130_000],
  ['90', null],
  ['0m', null],
  ['1.5h', null],
  ['', null],
])('"%s" lasts %s', (text, ms) => expect(parseDuration(text)).toBe(ms))
