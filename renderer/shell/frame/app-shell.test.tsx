import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { fillPlace, fillPlaceWhile } from '#core/ui/places.tsx'
import { useUi } from '#core/ui/store.ts'
import { click, press, render, settle } from '../../../test/dom.tsx'
import { ana, channel } from '../../../test/records.ts'
import { enter } from '../../../test/signed-in.ts'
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
  useSession.setState({ phase: 'ready', gateway: 'connected' })
  enter({ ownerId: ana.id, channels: [channel('2'), channel('3')] })
  useUi.getState().toggleMemberList()
  useUi.getState().navigate({ kind: 'server', serverId: '9', channelId: null })

  const page = await render(<AppShell />)
  expect(page.querySelector('main')!.textContent).toBe('mensagens de 2')

  await act(async () => useUi.getState().navigate({ kind: 'server', serverId: '9', channelId: '3' }))
  expect(page.textContent).toContain('Algo deu errado em conteúdo')
  expect(page.querySelector('[aria-label=Canais]')!.textContent).toContain('canal-2')

  await act(async () => useEntities.getState().removeChannel('3'))
  expect(page.querySelector('main')!.textContent).toBe('mensagens de 2')
  await act(async () => useEntities.getState().removeChannel('2'))
  expect(page.querySelector('main')!.textContent).toContain('Nenhum canal selecionado')

  fillPlace('friends', () => <p>amigos</p>)
  const Broken = () => {
    throw new Error('quebrado')
  }
  fillPlace('petHome', Broken)
  await act(async () => useUi.getState().navigate({ kind: 'home', tab: 'friends' }))
  expect(page.querySelector('main')!.textContent).toBe('amigos')

  fillPlace('notifications', Broken)
  const useBattle = createStore(() => ({ runs: true }))
  const dialog = () => document.querySelector('[role=dialog]')?.textContent
  fillPlaceWhile(
    'petOverlay',
    useBattle,
    ({ runs }) => runs,
    async () => Broken,
  )
  await settle()
  expect(dialog()).toContain('Algo deu errado em mascote')
  await press('Escape')
  expect(dialog()).toBeUndefined()
  await act(async () => useBattle.setState({ runs: false }))
  await act(async () => useBattle.setState({ runs: true }))
  expect(dialog()).toContain('Algo deu errado em mascote')
  await press('Escape')
  await act(async () => fillPlace('petOverlay', () => <p>batalha</p>))
  expect(page.textContent).toContain('batalha')
  await click('Notificações')
  expect(dialog()).toContain('Algo deu errado em notificações')
  await press('Escape')
  expect(dialog()).toBeUndefined()
  expect(page.querySelector('main')!.textContent).toBe('amigos')
})
