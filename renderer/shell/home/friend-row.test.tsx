/*
 * Tests the friends pages where answers come late or empty and clicks come twice. Server answers
 * are faked by route, and the entity and call stores are set directly to play what happens between
 * a click and its answer.
 */
import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { callEngine } from '#features/call/index.ts'
import { click, render, settle, type } from '../../../test/dom.tsx'
import { bruno, caio } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { FriendRow } from './friend-row.tsx'
import { FriendsView } from './friends-view.tsx'

// Each case gives the call's channel at the click, the channel when the conversation opens, and
// the number of joins expected.
test.each([
  ['rings', null, null, 1],
  ['rings also when another call has ended', '5', null, 1],
  ['doesn’t tear its caller out of a call entered meanwhile', null, '5', 0],
])('a call whose conversation opens late %s', async (_, before, now, joins) => {
  enter()
  useCall.setState({ channelId: before })
  const join = vi.spyOn(callEngine, 'join').mockResolvedValue()
  let open = () => {}
  // The promise hands its resolver to `open`, so the test decides when the answer arrives.
  answer({ 'POST /dms': () => new Promise((done) => (open = () => done({ id: '7', type: 'dm' }))) })
  await render(<FriendRow r={{ id: bruno.id, type: 'friend', user: bruno } as never} />)
  await click('Chamada de voz')
  useCall.setState({ channelId: now })
  open()
  await settle()
  expect(join).toHaveBeenCalledTimes(joins)
})

test('a double click refuses one request, not the next person’s as well', async () => {
  enter()
  const { upsertRelationship, removeRelationship } = useEntities.getState()
  for (const user of [bruno, caio]) upsertRelationship({ id: user.id, type: 'incoming', user })
  const asked = answer({ [`DELETE /relationships/requests/${bruno.id}`]: () => undefined })
  await render(<FriendsView tab="pending" />)
  await click('Recusar', 0, 1)
  // With bruno's request gone, the button left is caio's, and the second click of the pair lands
  // on it.
  await act(async () => removeRelationship(bruno.id, 'incoming'))
  await click('Recusar', 0, 2)
  expect(asked).toHaveLength(1)
})

test('a request that the server takes without a word has been sent', async () => {
  enter()
  // An undefined answer has no 'accepted' status, so the form must report a sent request.
  answer({ 'POST /relationships/requests': () => undefined })
  const page = await render(<FriendsView tab="add" />)
  await type('.add-friend-form input', 'caio')
  await click('Enviar pedido de amizade')
  await settle()
  expect(page.textContent).toContain('Pedido enviado para caio.')
})
