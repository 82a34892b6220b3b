import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { activitiesOfUser, loadCallActs, onCallActs, useCallActs } from './call-acts/store.ts'
import { loadCallPools, onCallPool, useCallPools } from './call-bets/store.ts'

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
