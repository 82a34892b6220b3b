import { act, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { gateway } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Message } from '#shared/protocol/records.ts'
import { click, render, toasts } from '../../../../test/dom.tsx'
import { role } from '../../../../test/records.ts'
import { clearDrafts, draftOf } from '../drafts.ts'
import { useMessages } from '../store.ts'
import { replyTo } from '../targets.ts'
import { discardRecording, useVoiceRecorder } from '../voice-messages/recorder.ts'
import { Composer, type ComposerProps } from './composer.tsx'

const SERVER = '1'
const EVERYTHING = PERMISSIONS.ADMINISTRATOR
const users = [
  { id: '4', username: 'lu', displayName: 'Luana' },
  { id: '5', username: 'ana', displayName: 'Ana' },
  { id: '6', username: 'ana_lu', displayName: 'Ana' },
  { id: '7', username: 'anita', displayName: 'Anita' },
]
/** The channels are closed to her. */
const withoutAnita = { targetType: 'member', targetId: '7', allow: '0', deny: `${PERMISSIONS.VIEW_CHANNEL}` }

let host: HTMLElement
const field = () => host.querySelector('textarea')!
const options = () => [...host.querySelectorAll('[role=option] b')].map(({ textContent }) => textContent)
const sent = () => Object.values(useMessages.getState().pending).map(({ content }) => content)

const show = async (props: Partial<ComposerProps> = {}) => {
  host = await render(<Composer channelId="10" perms={EVERYTHING} placeholder="Conversar" {...props} />)
}
const valueOf = Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')!
/** As the browser does it: React watches the element's own property. */
function insert(text: string): boolean {
  const { value, selectionStart, selectionEnd } = field()
  valueOf.set!.call(field(), value.slice(0, selectionStart) + text + value.slice(selectionEnd))
  field().setSelectionRange(selectionStart + text.length, selectionStart + text.length)
  return field().dispatchEvent(new Event('input', { bubbles: true }))
}
const type = (text: string) => act(async () => void insert(text))
const press = async (...keys: string[]) => {
  for (const key of keys)
    await act(async () => {
      field().dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }))
    })
}
const give = (event: 'paste' | 'drop', files: File[], types: string[], text = '') =>
  act(async () => {
    const items = files.map((file) => ({
      kind: 'file',
      getAsFile: () => file,
      webkitGetAsEntry: () => ({ isDirectory: file.name === 'pasta' }),
    }))
    const data = { files, items, types, getData: () => text }
    const name = event === 'paste' ? 'clipboardData' : 'dataTransfer'
    field().dispatchEvent(Object.assign(new Event(event, { bubbles: true }), { [name]: data }))
  })

beforeEach(() => {
  document.execCommand = (_command, _ui, text) => insert(text!)
  // A message stays on its way, where the tests can look at it.
  vi.spyOn(api, 'request').mockReturnValue(new Promise(() => {}))
  vi.spyOn(api, 'upload').mockReturnValue(new Promise(() => {}))
  useSession.setState({ user: { id: '2' } as never, gateway: 'connected' })
  useMessages.getState().clearAll()
  clearDrafts()
  discardRecording()
  useUi.setState({ toasts: [], modals: [], replyTo: {}, editing: null })
  const entities = useEntities.getState()
  entities.reset()
  const roles = [role('9', 0, PERMISSIONS.VIEW_CHANNEL)]
  entities.upsertServer({ id: SERVER, roles, channels: [], myRoleIds: [] } as never)
  for (const [id, kind] of [['10'], ['11'], ['12', 'baladinha']])
    entities.upsertChannel({
      id,
      kind,
      serverId: SERVER,
      type: 'text',
      name: `c${id}`,
      overwrites: [withoutAnita],
    } as never)
  entities.upsertUsers(users as never)
  entities.setMembers(
    SERVER,
    users.map((user) => ({ serverId: SERVER, user, nickname: null, roleIds: [] })) as never,
  )
})

test('an answer reaches its message, also where that one is no longer loaded', async () => {
  await show()
  await act(async () => replyTo({ id: '50', channelId: '10', author: users[0] } as Message))
  expect(host.querySelector('.reply-bar')!.textContent).toBe(`Respondendo a ${users[0]!.displayName}`)
  await type('sim')
  await press('Enter')
  expect(Object.values(useMessages.getState().pending)).toMatchObject([{ replyToId: '50' }])
})

test('two people of one name are told apart, and a name typed by hand mentions nobody', async () => {
  await show()
  await type('Oi @an')
  expect(options()).toEqual(['Ana', 'Ana', 'Luana'])
  await press('Enter')
  await type('e @an')
  await press('ArrowDown', 'Tab')
  expect(field().value).toBe('Oi @Ana e @ana_lu ')
  await press('Enter')
  await type('tchau @Ana ')
  await press('Enter')
  expect(sent()).toEqual(['Oi <@5> e <@6>', 'tchau @Ana'])
  expect(draftOf('10')).toEqual({ text: '', labels: new Map() })
})

test.each([
  ['@', EVERYTHING, ['@todos', 'Luana', 'Ana', 'Ana']],
  ['@ever', EVERYTHING, ['@todos']],
  ['@ever', PERMISSIONS.SEND_MESSAGES, []],
  ['a@an', EVERYTHING, []],
  ['@ÁN', EVERYTHING, ['Ana', 'Ana', 'Luana']],
  ['/da', EVERYTHING, ['/dado']],
  ['/nada', EVERYTHING, []],
])('%j (case %#) offers who or what is meant', async (text, perms, offered) => {
  await show({ perms })
  await type(text)
  expect(options()).toEqual(offered)
})

test('the Enter that chose a name does not send the message, however long it is held', async () => {
  await show()
  await type('Oi @an')
  await press('Enter')
  const held = new KeyboardEvent('keydown', { key: 'Enter', repeat: true, bubbles: true, cancelable: true })
  await act(async () => void field().dispatchEvent(held))
  expect([field().value, sent()]).toEqual(['Oi @Ana ', []])
})

test('a name that the caret has left is not replaced', async () => {
  await show()
  await type('oi @an')
  field().setSelectionRange(4, 4)
  await act(async () => void field().dispatchEvent(new KeyboardEvent('keyup', { bubbles: true })))
  expect(options()).toEqual([])
  await press('Enter')
  expect(sent()).toEqual(['oi @an'])
})

test('commands: Tab completes, a complete name runs, Escape hides the list until the text changes', async () => {
  const roll = vi.spyOn(api, 'post').mockResolvedValue({ id: '99', channelId: '10', author: users[0] })
  await show()
  await type('/da')
  await press('Tab')
  expect(field().value).toBe('/dado ')
  await type('x')
  await press('Enter')
  expect([field().value, toasts()]).toEqual([
    '/dado x',
    ['O dado precisa ter de 2 a 1000 lados. Ex.: /dado 20'],
  ])

  await act(async () => clearDrafts())
  await type('/moeda')
  await press('Escape')
  expect(options()).toEqual([])
  await type(' ')
  expect(options()).toEqual(['/moeda'])
  await press('Enter')
  expect(roll).toHaveBeenCalledWith('/channels/10/roll', expect.objectContaining({ k: 'moeda' }))
  expect([field().value, sent()]).toEqual(['', []])
})

test('what cannot be sent stays: a large file, and a text that grows beyond the limit by its mentions', async () => {
  const id = '12345678901234567890'
  useEntities.getState().upsertUsers([{ ...users[0], id, username: 'bia', displayName: 'Bia' }] as never)
  useEntities
    .getState()
    .upsertMember({ serverId: SERVER, user: { id, username: 'bia' }, roleIds: [] } as never)
  await show()
  await type('@bi')
  await press('Enter')
  await type('a'.repeat(LIMITS.MESSAGE_MAX - 10))
  expect(host.querySelector('.composer-count')?.textContent).toBe('-14')
  await press('Enter')
  expect(sent()).toEqual([])

  await act(async () => clearDrafts())
  await type('olha')
  const large = new File(['a'], 'filme.mkv')
  Object.defineProperty(large, 'size', { value: LIMITS.ATTACHMENT_MAX_BYTES + 1 })
  await give('drop', [large, new File([], 'pasta')], ['Files'])
  await press('Enter')
  expect([sent(), toasts()]).toEqual([
    [],
    [
      'Máximo de 4000 caracteres por mensagem',
      'Pastas não podem ser anexadas: escolha os arquivos',
      '"filme.mkv" excede o limite de 25 MB',
    ],
  ])
  expect([field().value, host.querySelectorAll('.attachment-preview').length]).toEqual(['olha', 1])
})

test('lines copied from a slide stay lines', async () => {
  await show()
  await type('Refrão: ')
  await give('paste', [], ['text/plain', 'text/html'], 'Ó abre alas\vque eu\u2028quero passar\r\n')
  expect(field().value).toBe('Refrão: Ó abre alas\nque eu\nquero passar\n')
})

test('a copied table is pasted as text, and no more than ten files are taken', async () => {
  await show()
  const picture = new File(['a'], 'image.png', { type: 'image/png' })
  await give('paste', [picture], ['text/plain', 'text/html', 'Files'])
  expect(host.querySelector('.attachment-preview')).toBeNull()
  await give('paste', [new File([], 'pasta'), ...Array(11).fill(picture)], ['Files'])
  expect(host.querySelectorAll('.attachment-preview')).toHaveLength(10)
  expect(toasts()).toEqual([
    'Pastas não podem ser anexadas: escolha os arquivos',
    'Máximo de 10 arquivos por mensagem',
  ])
})

test('chosen files wait with the text of their channel, until they are sent', async () => {
  const shown = []
  for (const channelId of ['10', '11', '10', '10']) {
    await show({ channelId })
    if (!shown.length) await give('drop', [new File(['a'], 'bolo.png')], ['Files'])
    shown.push(host.querySelectorAll('.attachment-preview').length)
    if (shown.length === 3) await press('Enter')
  }
  expect(shown).toEqual([1, 0, 1, 0])
})

test('files that may no longer be sent stay with their text', async () => {
  await show()
  await give('drop', [new File(['a'], 'a.txt')], ['Files'])
  await type('Olha')
  await show({ perms: PERMISSIONS.SEND_MESSAGES })
  await press('Enter')
  expect([sent(), field().value, toasts()]).toEqual([
    [],
    'Olha',
    ['Você não pode anexar arquivos neste canal'],
  ])
})

test('a music channel takes commands from everybody, and nothing else', async () => {
  const post = vi.spyOn(api, 'post').mockResolvedValue({ state: {} })
  await show({ channelId: '12', perms: PERMISSIONS.VIEW_CHANNEL })
  await type('toca aquela')
  await press('Enter')
  expect([sent(), toasts().length, field().value]).toEqual([[], 1, 'toca aquela'])
  await act(async () => clearDrafts())
  await type('/play aquela')
  await press('Enter')
  expect(post).toHaveBeenCalledWith('/baladinha/12/cmd', { cmd: 'play', arg: 'aquela' })
})

test('whoever may no longer write still finds the open microphone', async () => {
  await show({ blockedReason: 'Você bloqueou este usuário.' })
  expect(host.textContent).toBe('Você bloqueou este usuário.')
  await act(async () => useVoiceRecorder.setState({ channelId: '10', phase: 'rec', since: Date.now() }))
  expect(host.querySelector('[aria-label="Apagar gravação"]')).not.toBeNull()
})

test('the text of another channel takes the keys, but not from who is writing beside it', async () => {
  let go!: (channelId: string) => void
  function Channel() {
    const [channelId, setChannelId] = useState('10')
    go = setChannelId
    return <Composer channelId={channelId} perms={EVERYTHING} placeholder="Conversar" />
  }
  host = await render(<Channel />)
  await act(async () => go('11'))
  expect(document.activeElement).toBe(field())
  // The channel goes in the middle of a sentence.
  await press('a')
  await act(async () => go('10'))
  expect(document.activeElement).toBe(document.body)
  const bet = (await render(<input />)).querySelector('input')!
  bet.focus()
  await act(async () => go('12'))
  expect(document.activeElement).toBe(bet)
})

test('a recording sent by a double click takes no half-written text along', async () => {
  await show()
  await type('Amanhã eu')
  await act(async () => useVoiceRecorder.setState({ channelId: '10', phase: 'rec', since: Date.now() }))
  await click('Enviar áudio', 0, 1)
  await act(async () => discardRecording())
  await click('Enviar mensagem', 0, 2)
  expect(sent()).toEqual([])
  await click('Enviar mensagem', 0, 1)
  expect(sent()).toEqual(['Amanhã eu'])
})

test('the others are told of typing at most every six seconds, and never by somebody invisible', async () => {
  vi.useFakeTimers({ toFake: ['performance'] })
  const send = vi.spyOn(gateway, 'send').mockReturnValue()
  await show({ channelId: '11' })
  for (const ms of [0, 3000, 3000, 1, 5000]) {
    vi.advanceTimersByTime(ms)
    await type('a')
  }
  useSession.setState({ user: { ...useSession.getState().user!, status: 'invisible' } })
  vi.advanceTimersByTime(60_000)
  await type('a')
  expect(send.mock.calls).toEqual(Array(2).fill([{ op: 'typing', d: { channelId: '11' } }]))
})

test('the arrow up edits the newest own text; with Alt it belongs to the frame', async () => {
  const mine = { channelId: '10', type: 'default', author: { id: '2' }, attachments: [] }
  const messages = [
    { ...mine, id: '1', content: 'antes' },
    { ...mine, id: '2', content: 'meu' },
    { ...mine, id: '3', content: 'Saiu 4', roll: { k: 'dado' } },
    { ...mine, id: '4', content: 'https://media.giphy.com/media/x/giphy.gif' },
    { ...mine, id: '5', content: 'dela', author: { id: '5' } },
  ]
  useMessages.getState().merge('10', messages as never)
  await show()
  const withAlt = new KeyboardEvent('keydown', {
    key: 'ArrowUp',
    altKey: true,
    bubbles: true,
    cancelable: true,
  })
  await act(async () => void field().dispatchEvent(withAlt))
  expect([withAlt.defaultPrevented, useUi.getState().editing]).toEqual([false, null])
  await press('ArrowUp')
  expect(useUi.getState().editing).toEqual({ channelId: '10', messageId: '2' })
})
