import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { settle } from '../../../test/dom.tsx'
import { answer } from '../../../test/signed-in.ts'
import './register.ts'

const reload = vi.fn()
beforeEach(() => {
  reload.mockClear()
  vi.spyOn(location, 'reload').mockImplementation(reload)
  vi.stubGlobal('talvio', { config: { refreshMedia: async () => ({ changed: true }) } })
  answer({ 'GET /meta': () => ({ mediaConfigured: true }) })
  useCall.setState({ status: 'idle' })
})
const connect = () => runReadySteps({} as never, { before: null })
const failToJoin = () => useCall.setState({ status: 'failed' })
const meta = (mediaConfigured: boolean) => ({ mediaConfigured }) as never

test.each([
  ['without a network, once there is one', null, connect, 1],
  ['before the server had calls, once it has', meta(false), connect, 1],
  ['before they moved, once one has failed', meta(true), failToJoin, 1],
  // Else half a form would be lost with each break of the line.
  ['with all that it needs, while the line comes and goes', meta(true), connect, 0],
])('a page that began %s is made anew for calls or not', async (_when, known, happen, times) => {
  useSession.setState({ meta: known })
  happen()
  await settle()
  expect(reload).toHaveBeenCalledTimes(times)
})
