import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { activitiesOfUser, loadCallActs, onCallActs, useCallActs } from './call-acts/store.ts'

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

test('of two lists asked for, the one asked for last stays', async () => {
  const arrive: ((acts: object[]) => void)[] = []
  vi.spyOn(api, 'get').mockImplementation(() => new Promise((resolve) => arrive.push(resolve as never)))
  const loads = [loadCallActs()]
  await Promise.resolve()
  loads.push(loadCallActs())
  arrive[1]([])
  await loads[1]
  arrive[0]([{ channelId: 'ended', board: ['1'] }])
  await loads[0]
  expect(useCallActs.getState().m).toEqual({})
})

test('listening to music is no activity of a person', () => {
  const acts = { channelId: '1', music: ['1'], karaoke: ['1'], board: ['1', '2'] }
  expect(activitiesOfUser(acts, '1')).toEqual(['board', 'karaoke'])
  expect(activitiesOfUser(undefined, '1')).toEqual([])
})
