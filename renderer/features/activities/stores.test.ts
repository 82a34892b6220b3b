import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import type { User } from '#shared/protocol/records.ts'
import { activitiesOfUser, loadCallActs, onCallActs, useCallActs } from './call-acts/store.ts'
import { loadCallPools, onCallPool, useCallPools } from './call-bets/store.ts'
import {
  applyMusicState,
  loadMusic,
  type MusicState,
  openMusic,
  setMusicPresence,
  useMusic,
} from './music/store.ts'

test('what changes while a list is on its way is newer than the list', async () => {
  onCallActs({ channelId: 'before', board: ['1'] })
  onCallActs({ channelId: 'ending', board: ['1'] })
  vi.spyOn(api, 'get').mockImplementation(async () => {
    onCallActs({ channelId: 'begun', music: ['2'] })
    onCallActs({ channelId: 'ending', board: [], art: [] })
    return [
      { channelId: 'ending', board: ['1'] },
      { channelId: 'listed', word: ['3'] },
    ]
  })
  await loadCallActs()
  expect(Object.keys(useCallActs.getState().m).sort()).toEqual(['begun', 'listed'])

  vi.spyOn(api, 'get').mockRejectedValue(new Error())
  await loadCallActs()
  expect(Object.keys(useCallActs.getState().m)).toHaveLength(2)
})

test('listening to music is no activity of a person', () => {
  const acts = { channelId: '1', music: ['1'], karaoke: ['1'], board: ['1', '2'] }
  expect(activitiesOfUser(acts, '1')).toEqual(['board', 'karaoke'])
  expect(activitiesOfUser(undefined, '1')).toEqual([])
})

test('a settled bet is final, and stays in sight in its call', async () => {
  const pool = (status: 'open' | 'done', serverTime: number, id = '1') =>
    onCallPool({ id, channelId: 'here', status, serverTime })
  const held = () => Object.values(useCallPools.getState().m).map(({ serverTime }) => serverTime)
  pool('open', 5)
  pool('open', 4)
  expect(held()).toEqual([5])
  pool('done', 6)
  pool('open', 7)
  pool('open', 8, '2')
  expect(held()).toEqual([6, 8])
  vi.spyOn(api, 'get').mockResolvedValue([])
  useCall.setState({ channelId: 'here' })
  await loadCallPools()
  expect(held()).toEqual([6])
})

test('the music that the user has left starts again when they open it', async () => {
  useSession.setState({ user: { id: '1' } as User })
  useCall.setState({ channelId: 'here', status: 'connected' })
  const state: MusicState = { channelId: 'here', active: true, playing: true, queue: [], index: 0 }
  const post = vi.spyOn(api, 'post').mockResolvedValue({ ...state, out: [] })
  applyMusicState({ ...state, out: ['2'] })
  setMusicPresence({ channelId: 'there', active: true, playing: false, away: true })
  expect(useMusic.getState().channels).toEqual({ here: { p: true, a: false }, there: { p: false, a: true } })
  await openMusic()
  expect(post).not.toHaveBeenCalled()
  applyMusicState({ ...state, out: ['1'] })
  await openMusic()
  expect(post).toHaveBeenCalledWith('/music/here/start')
  expect(useMusic.getState().optedOut).toBe(false)
  applyMusicState({ ...state, active: false })
  expect(useMusic.getState()).toMatchObject({ state: null, channels: { there: {} } })
})

test('music that changes while it is asked for is newer than the answer', async () => {
  useCall.setState({ channelId: 'here', status: 'connected' })
  const state = (index: number): MusicState => ({
    channelId: 'here',
    active: true,
    playing: true,
    queue: [],
    index,
  })
  vi.spyOn(api, 'get').mockImplementation(async () => {
    applyMusicState(state(2))
    return state(1)
  })
  await loadMusic('here')
  expect(useMusic.getState().state?.index).toBe(2)
})
