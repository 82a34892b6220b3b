import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { DialogEntry } from '#core/ui/dialogs/dialog-entry.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { openDirectMessage } from '#features/chat/index.ts'
import { PERMISSIONS as P } from '#shared/protocol/permissions.ts'
import type { RelationshipType, User } from '#shared/protocol/records.ts'
import { buttons, click, render, settle, type } from '../../../test/dom.tsx'
import { ana, bruno, caio, channel, member, role } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { JoinServerDialog } from './join-server.tsx'
import { memberMenuItems } from './member-menu.ts'
import { ProfileModal } from './profile/profile-modal.tsx'

test('an invite shows the server of the code that stands in the field, and joins that one', async () => {
  vi.useFakeTimers()
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
  enter()
  const preview = (name: string) => () => ({ server: { id: name, name, iconUrl: null, memberCount: 2 } })
  let answerFirst: (value: unknown) => void = () => {}
  const asked = answer({
    'GET /invites/primeiro': () => new Promise((done) => (answerFirst = done)),
    'GET /invites/segundo1': preview('Segundo'),
    'POST /invites/segundo1/accept': () => ({
      id: '8',
      name: 'Segundo',
      channels: [],
      roles: [],
      myRoleIds: [],
    }),
  })
  openModal({ kind: 'joinServer' })
  await render(<JoinServerDialog code="primeiro" />)
  await pass(350)
  await type('input', 'https://a.test/invite/segundo1/')
  answerFirst(preview('Primeiro')())
  await pass(349)
  expect(document.querySelector('.invite-preview')).toBeNull()
  await pass(1)
  expect(document.querySelector('.invite-preview b')?.textContent).toBe('Segundo')
  await click('Entrar no servidor')
  expect(asked.at(-1)).toBe('POST /invites/segundo1/accept')
  expect(useUi.getState().view).toMatchObject({ kind: 'server', serverId: '8' })

  const pressEnter = () =>
    act(async () => {
      const press = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true })
      document.querySelector('input')!.dispatchEvent(press)
    })
  await type('input', 'terceiro')
  await pressEnter()
  expect(asked.at(-1)).toBe('POST /invites/terceiro/accept')

  await type('input', 'cinco')
  await pressEnter()
  expect(document.querySelector('.error')?.textContent).toBe('Convite inválido')
})

test('a late answer opens the conversation only for somebody who is still there', async () => {
  enter()
  const dm = channel('50', { type: 'dm', recipients: [bruno] })
  answer({ 'POST /dms': () => dm })
  const slow = openDirectMessage(bruno.id)
  openModal({ kind: 'settings' })
  await slow
  expect(useUi.getState()).toMatchObject({ view: { kind: 'home' }, modals: [{ kind: 'settings' }] })
  await openDirectMessage(bruno.id)
  expect(useUi.getState()).toMatchObject({ view: { kind: 'dm', channelId: '50' }, modals: [] })
})

const low = role('11', 1, P.KICK_MEMBERS | P.BAN_MEMBERS | P.MANAGE_NICKNAMES | P.MUTE_MEMBERS)
const high = role('12', 2, P.ADMINISTRATOR)
const plain = ['Perfil', 'Enviar mensagem', 'Copiar ID do usuário']
const own = ['Perfil', 'Alterar apelido', 'Copiar ID do usuário']
test.each([
  ['the owner', [low.id], member(bruno), plain],
  ['somebody on the same level', [low.id], member(caio, low.id), plain],
  ['somebody higher up', [low.id], member(caio, high.id), plain],
  [
    'somebody below, in a call here',
    [low.id],
    member(caio),
    [
      'Perfil',
      'Enviar mensagem',
      'Alterar apelido',
      'Silenciar no servidor',
      'Expulsar caio',
      'Banir caio',
      'Copiar ID do usuário',
    ],
  ],
  ['oneself', [], member(ana), own],
])('what can be done to %s', (_, mine, target, labels) => {
  enter({
    roles: [role('10', 0, P.VIEW_CHANNEL | P.CHANGE_NICKNAME), low, high],
    members: [member(ana, ...mine), target],
  })
  useEntities.getState().upsertChannel(channel('20', { type: 'voice' }))
  useEntities.getState().setVoiceState({ userId: caio.id, serverId: '9', channelId: '20' } as never)
  expect(memberMenuItems('9', target).map((item) => 'label' in item && item.label)).toEqual(labels)
})

test('what is allowed in a channel counts in its call', () => {
  const allowed = {
    targetType: 'member',
    targetId: ana.id,
    allow: String(P.MOVE_MEMBERS),
    deny: '0',
  } as const
  enter({
    roles: [role('10', 0, P.VIEW_CHANNEL), low],
    members: [member(ana, low.id), member(caio)],
    channels: [channel('20', { type: 'voice', overwrites: [allowed] })],
  })
  useEntities.getState().setVoiceState({ userId: caio.id, serverId: '9', channelId: '20' } as never)
  const labels = memberMenuItems('9', member(caio)).map((item) => 'label' in item && item.label)
  expect(labels).toContain('Desconectar da voz')
})

test.each<[RelationshipType | null, string[]]>([
  ['friend', ['Enviar mensagem', 'Remover amizade', 'Bloquear']],
  ['incoming', ['Enviar mensagem', 'Aceitar pedido', 'Recusar', 'Bloquear']],
  ['outgoing', ['Enviar mensagem', 'Cancelar pedido', 'Bloquear']],
  ['blocked', ['Desbloquear']],
  [null, ['Enviar mensagem', 'Adicionar amigo', 'Bloquear']],
])('the profile of somebody who is %s', async (type, actions) => {
  enter()
  answer({})
  if (type) useEntities.getState().upsertRelationship({ id: bruno.id, type, user: bruno })
  await render(<ProfileModal userId={bruno.id} />)
  expect(buttons('.profile-actions button')).toEqual(actions)
  expect(Boolean(document.querySelector('.profile-card form'))).toBe(type !== 'blocked')
})

test.each([
  // In one conversation the first, which is never answered, would hold the second back.
  ['goes out with the button as well', '50', false],
  ['stays back if it is discarded before the conversation is there', '51', true],
])('a message that is written on the profile %s', async (_, dm, isDiscarded) => {
  enter()
  let make: (dm: unknown) => void = () => {}
  const asked = answer({ 'POST /dms': () => new Promise((done) => (make = done)) })
  const entry = openModal({ kind: 'profile', userId: bruno.id })
  await render(
    <DialogEntry value={entry}>
      <ProfileModal userId={bruno.id} />
    </DialogEntry>,
  )
  await type('.profile-card form input', 'Cadê você?')
  await click('Enviar mensagem')
  if (isDiscarded) useUi.getState().closeModal(entry)
  make(channel(dm, { type: 'dm', recipients: [bruno] }))
  await settle()
  expect(asked.includes(`POST /channels/${dm}/messages`)).toBe(!isDiscarded)
})

test('a double click takes back neither a request of friendship nor a status', async () => {
  enter()
  const asked = answer({
    'POST /relationships/requests': () => ({ status: 'pending' }),
    'PATCH /users/@me': ({ customStatus }) => ({ ...ana, customStatus }),
  })
  await render(<ProfileModal userId={bruno.id} />)
  await click('Adicionar amigo', 0, 1)
  const request = { id: bruno.id, type: 'outgoing' as const, user: bruno }
  await act(async () => useEntities.getState().upsertRelationship(request))
  await click('Cancelar pedido', 0, 2)
  await render(<ProfileModal userId={ana.id} />)
  await type('[placeholder="O que está rolando?"]', 'Na rede')
  await click('Salvar', 0, 1)
  await click('Limpar', 0, 2)
  expect(asked.filter((path) => !path.startsWith('GET'))).toEqual([
    'POST /relationships/requests',
    'PATCH /users/@me',
  ])
})

test('a deleted account can only be looked at', async () => {
  enter()
  answer({ 'GET /users/7': (): User => ({ ...caio, id: '7', deleted: true }) })
  await render(<ProfileModal userId="7" />)
  expect(buttons()).toEqual(['Fechar'])
})

test('roles given and taken in quick succession build on each other', async () => {
  const roles = [role('10', 0), role('11', 1), role('12', 2), role('13', 3)]
  enter({ roles, members: [member(caio, '11', '12')], ownerId: ana.id })
  const sent: string[][] = []
  answer({
    'PATCH /servers/9/members/3': ({ roleIds }) => {
      sent.push(roleIds)
      return member(caio, ...roleIds)
    },
  })
  await render(<ProfileModal userId={caio.id} serverId="9" />)
  await act(async () => {
    for (const chip of document.querySelectorAll<HTMLElement>('.role-chip')) chip.click()
  })
  await settle()
  expect(sent).toEqual([['11', '12', '13'], ['11', '13'], ['13']])
})

test('a role that was deleted stands in the way of no other', async () => {
  enter({
    roles: [role('10', 0), role('11', 1), role('12', 2)],
    members: [member(caio, '11')],
    ownerId: ana.id,
  })
  const change = vi.fn(({ roleIds }) => member(caio, ...roleIds))
  answer({ 'PATCH /servers/9/members/3': change })
  await render(<ProfileModal userId={caio.id} serverId="9" />)
  await act(async () => useEntities.getState().removeRole('9', '11'))
  await click('cargo 12')
  expect(change.mock.calls[0]![0]).toEqual({ roleIds: ['12'] })
})
