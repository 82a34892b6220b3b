import { act } from 'react'
import { expect, test } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { ApiError } from '#core/net/errors.ts'
import { hasUnsavedForm } from '#core/ui/controls/use-draft.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { PERMISSIONS as P } from '#shared/protocol/permissions.ts'
import { buttons, click, render, settle, toasts, type } from '../../../test/dom.tsx'
import { ana, bruno, channel, member, role } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { readUserLimit } from './channel-settings/channel-overview-tab.tsx'
import { ChannelSettings } from './channel-settings/channel-settings.tsx'
import { CreateChannelDialog } from './create-channel.tsx'
import { ServerSettings } from './server-settings/server-settings.tsx'

const { upsertRole, upsertChannel, patchServer } = useEntities.getState()
const geral = channel('20', { name: 'geral', topic: 'de tudo' })
const field = (at = 0) => document.querySelectorAll<HTMLInputElement>('.field input')[at]!

test('each right opens its page, and losing it while it is open leads back', async () => {
  const roles = [role('10', 0, P.CREATE_INVITE), role('11', 1, P.BAN_MEMBERS)]
  enter({ roles, members: [member(ana, '11')] })
  answer({ 'GET /servers/9/bans': () => [{ user: bruno, reason: 'spoiler' }] })
  await render(<ServerSettings serverId="9" tab="bans" />)
  await settle()
  expect(buttons('[role=tab]')).toEqual(['Visão geral', 'Membros', 'Convites', 'Banimentos'])
  expect(document.querySelector('.settings-list li')?.textContent).toContain('bruno — spoiler')
  await act(async () => patchServer({ id: '9', myRoleIds: [] }))
  expect(document.querySelector('[aria-selected=true]')?.textContent).toBe('Visão geral')
  expect(field().readOnly).toBe(true)
})

test('what somebody types into a role stays when the role changes elsewhere, and undoes nothing there', async () => {
  const edited = role('11', 1, P.SPEAK)
  enter({ roles: [role('10', 0), edited], ownerId: ana.id })
  const sent: unknown[] = []
  answer({ 'PATCH /servers/9/roles/11': (body) => void sent.push(body) })
  await render(<ServerSettings serverId="9" tab="roles" />)
  await type('.role-editor .field input', ' Chefes ')
  await act(async () => document.querySelectorAll<HTMLElement>('.role-editor .toggle')[2]!.click())
  await act(async () => upsertRole({ ...edited, color: 255, permissions: String(P.SPEAK | P.VIDEO) }))
  await click('Salvar cargo')
  const permissions = String(P.VIEW_CHANNEL | P.SPEAK | P.VIDEO)
  expect(sent).toEqual([{ name: 'Chefes', permissions }])
  // However the server stores it, nothing is left to save.
  expect(hasUnsavedForm(undefined)).toBe(false)
})

test.each([
  ['bans', '/servers/9/bans', { user: bruno }, `/servers/9/bans/${bruno.id}`],
  ['invites', '/servers/9/invites', { code: 'abc', inviter: bruno, uses: 0 }, '/invites/abc'],
])(
  '%s: what somebody else has taken back meanwhile goes, whatever the server says',
  async (tab, path, row, own) => {
    enter({ ownerId: ana.id })
    let list = [row]
    answer({
      [`GET ${path}`]: () => list,
      [`DELETE ${own}`]: () => {
        list = []
        throw new ApiError(404, 'NOT_FOUND', 'Não existe mais')
      },
    })
    await render(<ServerSettings serverId="9" tab={tab} />)
    await settle()
    await act(async () => document.querySelector<HTMLElement>('.settings-list button')!.click())
    await settle()
    expect(document.querySelector('.settings-list')).toBe(null)
    expect(toasts()).toEqual(['Não existe mais'])
  },
)

test('rights that one lacks can only be taken away; the role of everybody keeps its name', async () => {
  const roles = [role('10', 0, P.SPEAK), role('11', 1, P.MANAGE_ROLES), role('12', 2)]
  enter({ roles, members: [member(ana, '11')] })
  answer({})
  await render(<ServerSettings serverId="9" tab="roles" />)
  const free = () =>
    [...document.querySelectorAll('.role-editor .toggle-row:not(.disabled) .toggle-label')].map(
      ({ textContent }) => textContent,
    )
  expect(free()).toEqual([])
  expect(document.querySelector('.role-editor')?.textContent).toContain('acima ou no mesmo nível')
  await click('cargo 10')
  expect(free()).toEqual(['Gerenciar cargos', 'Falar'])
  expect(buttons('.role-editor button')).toEqual(['Salvar cargo'])
})

test('a role changes places with its neighbour, whatever numbers lie between, one move at a time', async () => {
  const roles = [role('10', 0), role('11', 2), role('12', 7)]
  enter({ roles, ownerId: ana.id })
  const sent: unknown[] = []
  answer({
    'PATCH /servers/9/roles/positions': (moves: { id: string; position: number }[]) => {
      sent.push(moves)
      return moves.map(({ id, position }) => ({ ...role(id, 1), position }))
    },
  })
  await render(<ServerSettings serverId="9" tab="roles" />)
  await act(async () => {
    const down = document.querySelector<HTMLElement>('[title=Descer]')!
    down.click()
  })
  await settle()
  expect(sent).toEqual([
    [
      { id: '12', position: 2 },
      { id: '11', position: 7 },
    ],
  ])
  expect(buttons('.role-list-name')).toEqual(['cargo 11', 'cargo 12', 'cargo 10'])
  expect(document.querySelectorAll<HTMLButtonElement>('[title=Descer]')[1]!.disabled).toBe(true)
})

test('of a channel only what changed here is saved, and taken from the answer; it closes when deleted', async () => {
  enter({ channels: [geral] })
  let sent = {}
  answer({
    'PATCH /channels/20': (body) => {
      sent = body
      // The topic that somebody else has saved comes before this older answer.
      upsertChannel({ ...geral, topic: 'de quase tudo' })
      return { ...geral, name: body.name.trim() }
    },
  })
  useUi.getState().openModal({ kind: 'channelSettings', channelId: '20' })
  await render(<ChannelSettings channelId="20" />)
  await type('.field input', 'papo ')
  await click('Salvar alterações')
  expect(sent).toEqual({ name: 'papo ' })
  expect([field().value, document.querySelector('textarea')!.value]).toEqual(['papo', 'de quase tudo'])
  await act(async () => useEntities.getState().removeChannel('20'))
  expect(useUi.getState().modals).toEqual([])
})

test('an overwrite is new until it is saved, and holds one choice for each permission', async () => {
  const overwrites = [{ targetType: 'role' as const, targetId: '404', allow: '0', deny: String(P.SPEAK) }]
  enter({ roles: [role('10', 0), role('11', 1)], channels: [{ ...geral, overwrites }] })
  let sent = {}
  answer({
    'PUT /channels/20/overwrites/role/11': (body) => {
      sent = body
      return { ...geral, overwrites: [...overwrites, { targetType: 'role', targetId: '11', ...body }] }
    },
  })
  await render(<ChannelSettings channelId="20" />)
  await click('Permissões')
  const select = document.querySelector('select')!
  await act(async () => {
    select.value = 'role:11'
    select.dispatchEvent(new Event('change', { bubbles: true }))
  })
  await click('Adicionar')
  expect(buttons('.overwrite-target')).toEqual(['cargo 10', 'Cargo removido', 'cargo 11 (novo)'])
  await click('Permitir', 0)
  await click('Negar', 0)
  await click('Permitir', 1)
  await click('Salvar')
  expect(sent).toEqual({ allow: String(P.SEND_MESSAGES), deny: String(P.VIEW_CHANNEL) })
  expect(buttons('.overwrite-target')).toEqual(['cargo 10', 'Cargo removido', 'cargo 11'])
})

test.each([
  ['150', 99],
  ['-3', 0],
  ['dez', 0],
  ['7', 7],
])('a limit of "%s" people is %i', (text, limit) => expect(readUserLimit(text)).toBe(limit))

test('a channel that was sent twice is made once; only a private one names roles', async () => {
  enter({ roles: [role('10', 0), role('11', 1)] })
  const sent: unknown[] = []
  answer({
    'POST /servers/9/channels': (body) => {
      sent.push(JSON.parse(JSON.stringify(body)))
      return { ...geral, ...body }
    },
  })
  await render(<CreateChannelDialog serverId="9" parentId="404" type="voice" />)
  await type('.field input', ' Sala ')
  const form = document.querySelector('form')!
  await act(async () => {
    form.requestSubmit()
    form.requestSubmit()
  })
  await act(async () => document.querySelector<HTMLElement>('.toggle')!.click())
  await act(async () => form.requestSubmit())
  const request = { type: 'voice', name: 'Sala', parentId: null }
  expect(sent).toEqual([request, { ...request, privateRoleIds: [] }])
  expect(useUi.getState().view).toMatchObject({ kind: 'home' })
})

test('who has cancelled a channel that was on its way stays where they are, and hears that it exists', async () => {
  enter()
  let finish: (made: object) => void = () => {}
  answer({ 'POST /servers/9/channels': () => new Promise((done) => (finish = done)) })
  openModal({ kind: 'createChannel', serverId: '9', parentId: null, type: 'text' })
  await render(<CreateChannelDialog serverId="9" parentId={null} type="text" />)
  await type('.field input', 'planos')
  await click('Criar')
  await click('Cancelar')
  await act(async () => finish(channel('70', { name: 'planos' })))
  expect(toasts()).toEqual(['"planos" já tinha sido criado'])
  expect(useUi.getState().view).toMatchObject({ kind: 'home' })
})
