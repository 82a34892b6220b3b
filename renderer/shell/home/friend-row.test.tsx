import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { callEngine } from '#features/call/index.ts'
import { click, render, settle } from '../../../test/dom.tsx'
import { bruno } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { FriendRow } from './friend-row.tsx'

test.each([
  ['rings', null, null, 1],
  ['rings also when another call has ended', '5', null, 1],
  ['doesn’t tear its caller out of a call entered meanwhile', null, '5', 0],
])('a call whose conversation opens late %s', async (_, before, now, joins) => {
  enter()
  useCall.setState({ channelId: before })
  const join = vi.spyOn(callEngine, 'join').mockResolvedValue()
  let open = () => {}
  answer({ 'POST /dms': () => new Promise((done) => (open = () => done({ id: '7', type: 'dm' }))) })
  await render(<FriendRow r={{ id: bruno.id, type: 'friend', user: bruno } as never} />)
  await click('Chamada de voz')
  useCall.setState({ channelId: now })
  open()
  await settle()
  expect(join).toHaveBeenCalledTimes(joins)
})
