import { expect, onTestFinished, test } from 'vitest'
import { endCall } from '../calls/voice-states.ts'
import { activityRooms } from './rooms.ts'
import { openCall } from './test-call.ts'

test('house players join a game and move in it, but neither host it nor keep it alive', async () => {
  const { app, ana, bruno, caio, channelId, close } = await openCall('Varanda', 'ana', 'bruno')
  onTestFinished(close)
  // A name of its own, or the real game's routes would answer.
  const rooms = activityRooms<{ waved: string[] }>(app, 'toy' as 'word', {
    start: () => ({ waved: [] }),
    view: ({ hostId, state }) => ({ hostId, waves: state.waved.length }),
    changed(room) {
      for (const id of room.housePlayers)
        if (!room.state.waved.includes(id)) room.think(id, () => room.play(id, '/wave'))
    },
  })
  rooms.post('/wave', (room, userId) => void room.state.waved.push(userId))
  const path = `/toy/${channelId}`

  expect((await caio.call('POST', `${path}/open`)).status).toBe(409)
  await ana.call('POST', `${path}/open`)
  expect(await caio.next('CALL_ACTS')).toMatchObject({ toy: { length: 4 }, started: { userId: ana.id } })
  expect((await bruno.call('GET', path)).body).toEqual({ view: null })
  expect((await bruno.call('POST', `${path}/wave`)).status).toBe(409)
  app.clock.advance(5000)
  expect((await bruno.call('POST', `${path}/open`)).body.view).toMatchObject({ hostId: ana.id, waves: 3 })
  await bruno.next('TOY')

  endCall(app, ana.id)
  expect((await bruno.next('TOY')).view.hostId).toBe(bruno.id)
  let rang = false
  rooms.find(channelId)!.after(1000, () => (rang = true))
  await bruno.call('DELETE', path)
  expect((await bruno.next('TOY')).view).toBeNull()
  app.clock.advance(1000)
  expect([rang, rooms.find(channelId)]).toEqual([false, undefined])
})
