import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { fillPlace } from '#core/ui/places.tsx'
import { useUi } from '#core/ui/store.ts'
import type { FullServer, User } from '#shared/protocol/records.ts'
import { render } from '../../../test/dom.tsx'
import { AppShell } from './app-shell.tsx'

const listen = () => () => {}

test('a server always shows a channel that is there, and a broken one spoils only itself', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.stubGlobal('talvio', {
    onShortcut: listen,
    updates: { onStatus: listen, status: async () => ({ state: 'none' }) },
  })
  fillPlace('channel', ({ channelId }) => {
    if (channelId === '3') throw new Error('quebrado')
    return <p>mensagens de {channelId}</p>
  })
  useSession.setState({ phase: 'ready', gateway: 'connected', user: { id: 'me', username: 'ana' } as User })
  const channels = ['2', '3'].map((id) => ({
    id,
    serverId: 's',
    type: 'text',
    name: `canal-${id}`,
    parentId: null,
    position: Number(id),
    overwrites: [],
  }))
  const server = { id: 's', name: 'Turma', ownerId: 'me', roles: [], myRoleIds: [], channels }
  useEntities.getState().upsertServer(server as unknown as FullServer)
  useUi.getState().toggleMemberList()
  useUi.getState().navigate({ kind: 'server', serverId: 's', channelId: null })

  const page = await render(<AppShell />)
  expect(page.querySelector('main')!.textContent).toBe('mensagens de 2')

  await act(async () => useUi.getState().navigate({ kind: 'server', serverId: 's', channelId: '3' }))
  expect(page.textContent).toContain('Algo deu errado em conteúdo')
  expect(page.querySelector('[aria-label=Canais]')!.textContent).toContain('canal-2')

  await act(async () => useEntities.getState().removeChannel('3'))
  expect(page.querySelector('main')!.textContent).toBe('mensagens de 2')
  await act(async () => useEntities.getState().removeChannel('2'))
  expect(page.querySelector('main')!.textContent).toContain('Nenhum canal selecionado')
})
