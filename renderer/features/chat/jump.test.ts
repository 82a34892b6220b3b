import { expect, test, vi } from 'vitest'
import { useChatClear } from '#core/alerts/chat-clear.ts'
import { useEntities } from '#core/entities/store.ts'
import { useUi } from '#core/ui/store.ts'
import { ana, bruno, channel, message } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { jumpToMessage } from './jump.ts'

test.each([
  ['the other person', bruno],
  ['the user', ana],
])('a message by %s in a closed conversation opens it again', async (_, author) => {
  enter()
  const found = message('70', { channelId: '30', author })
  answer({
    'GET /channels/30/messages?limit=50&around=70': () => [message('71', { author: bruno }), found],
    'POST /dms': ({ userId }) =>
      channel('30', { type: 'dm', recipients: userId === bruno.id ? [bruno] : [] }),
  })
  await jumpToMessage({ ...found, serverId: undefined })
  expect(useUi.getState()).toMatchObject({ view: { kind: 'dm', channelId: '30' }, focusMessageId: '70' })
  expect(useEntities.getState().channels['30']!.recipients).toEqual([bruno])
})

test('a jump shows what was cleared on this screen, and says when its message is gone', async () => {
  enter({ channels: [channel('20')] })
  vi.stubGlobal('localStorage', { setItem: () => {} })
  useChatClear.setState({ upTo: { '20': '90' } })
  answer({ 'GET /channels/20/messages?limit=50&around=70': () => [message('71')] })
  await jumpToMessage({ id: '70', channelId: '20', serverId: '9' })
  expect(useChatClear.getState().upTo).toEqual({})
  expect(useUi.getState()).toMatchObject({
    view: { channelId: '20' },
    toasts: [{ text: 'Mensagem não encontrada. Talvez tenha sido excluída.' }],
  })
})
