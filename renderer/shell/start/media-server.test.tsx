import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { settle } from '../../../test/dom.tsx'
import { answer } from '../../../test/signed-in.ts'
import './register.ts'

const reload = vi.fn()
const refreshMedia = vi.fn()
beforeEach(() => {
  reload.mockClear()
  vi.spyOn(location, 'reload').mockImplementation(reload)
  refreshMedia.mockReset().mockResolvedValueOnce({ changed: true }).mockResolvedValue({ changed: false })
  vi.stubGlobal('talvio', { config: { refreshMedia } })
  answer({ 'GET /meta': () => ({ mediaConfigured: true }) })
  useCall.setState({ status: 'idle' })
})
const connect = () => runReadySteps({} as never, { before: null })
const meta = (mediaConfigured: boolean) => ({ mediaConfigured }) as never

test.each([
  ['without a network, once there is one', null, connect, 1],
  ['before the server had calls, once it has', meta(false), connect, 1],
  // Else half a form would be lost with each break of the line.
  ['with all that it needs, while the line comes and goes', meta(true), connect, 0],
])('a page that began %s is made anew for calls or not', async (_when, known, happen, times) => {
  useSession.setState({ meta: known })
  happen()
  await settle()
  expect(reload).toHaveBeenCalledTimes(times)
})

test('whoever fails to join a call that has moved is offered a new page, each time until they take it', async () => {
  useSession.setState({ meta: meta(true) })
  for (let times = 0; times < 2; times++) {
    useUi.setState({ toasts: [] })
    useCall.setState({ status: 'idle' })
    useCall.setState({ status: 'failed' })
    await settle()
    expect(reload).not.toHaveBeenCalled()
  }
  useUi.getState().toasts[0]!.action!.run()
  expect(reload).toHaveBeenCalledTimes(1)
})
