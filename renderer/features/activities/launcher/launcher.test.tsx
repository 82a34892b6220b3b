import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { buttons, click, render, settle, toasts, type } from '../../../../test/dom.tsx'
import { answer, enter } from '../../../../test/signed-in.ts'
import { onCallActs } from '../call-acts/store.ts'
import { useInside } from '../rooms/inside.ts'
import { registerActivity } from '../rooms/table.tsx'
import { endSiteGame, followSiteGame, useSiteFrame } from '../site-games/actions.ts'
import { ActivitiesButton } from './activities-button.tsx'
import { ActivitiesModal } from './activities-modal.tsx'
import { launchActivity } from './launch.ts'
import { useActivityDrawer } from './recents.ts'

const open = vi.fn()
for (const kind of ['art', 'city'] as const) registerActivity(kind, { open, tile: async () => () => null })
const cards = () =>
  [...document.querySelectorAll<HTMLElement>('.activity-card')].map((card) => card.dataset.kind)

function inCall(serverId: string | null = '9') {
  enter()
  open.mockClear()
  useCall.setState({ channelId: '5', serverId, status: 'connected', activity: null, focusKey: null })
}

test('the launcher shows what goes on, searches without accents, and opens or focuses', async () => {
  inCall()
  onCallActs({ channelId: '5', art: ['2', '3'] })
  await render(<ActivitiesModal />)
  expect(cards()).not.toContain('word')
  expect(buttons('.live-now button')).toEqual(['Bramblo Art: 2 jogando'])
  await click('Bramblo Art Fone')
  expect(open).toHaveBeenCalledExactlyOnceWith('fone')

  await type('input', ' RELAMPAGO')
  expect([cards(), buttons('.live-now button')]).toEqual([['art'], []])
  await act(async () => useInside.setState({ art: true }))
  await click('Bramblo Art')
  expect(open).toHaveBeenCalledOnce()
  expect(useCall.getState().focusKey).toBe('art')
})

test('the recent ones skip what is unknown, and the city stays out of a direct call', async () => {
  inCall(null)
  useActivityDrawer.setState({ list: ['vt:xadrez', 'vt:nenhum', 'city'], open: true })
  await render(<ActivitiesButton />)
  await click('Abrir Cidade Dorme')
  expect(buttons('.activity-drawer button')).toEqual(['Abrir Cidade Dorme', 'Abrir Xadrez · Vortil'])
  expect(toasts()).toEqual(['A Cidade Dorme só vale em canal de servidor'])
  expect(open).not.toHaveBeenCalled()
})

test('the frame loads only for another game than the one it shows, and the others learn of each', async () => {
  inCall()
  api.setBaseUrl('http://127.0.0.1:4000')
  const told: unknown[] = []
  answer({ 'PUT /users/@me/activity': ({ activity }) => told.push(activity?.game) })
  const loads = () => useSiteFrame.getState().loads
  void launchActivity('vt:xadrez')
  void launchActivity('vt:xadrez')
  followSiteGame('http://127.0.0.1:4000/api/v1/karaoke/ear')
  followSiteGame('http://localhost:4000/damas/')
  expect([loads(), useCall.getState().activity]).toEqual([
    1,
    { game: 'damas', url: 'http://localhost:4000/xadrez/' },
  ])
  void launchActivity('vt:xadrez')
  expect(loads()).toBe(2)

  useCall.setState({ focusKey: 'board' })
  endSiteGame()
  expect(useCall.getState()).toMatchObject({ activity: null, focusKey: 'board' })
  await settle()
  expect(told).toEqual(['xadrez', 'xadrez', 'damas', 'xadrez', undefined])
})
