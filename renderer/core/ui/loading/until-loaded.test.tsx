import { setImmediate } from 'node:timers/promises'
import { createRoot } from 'react-dom/client'
import { expect, onTestFinished, test, vi } from 'vitest'
import { createStore } from '../../state/store.ts'
import { lazily } from './lazily.ts'
import { UntilLoaded } from './until-loaded.tsx'

test('a screen shows as soon as its code is here, also when a store changes at that moment', async () => {
  // `act` would wait for what React draws in its spare time, which never comes while the time is held.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const host = document.createElement('div')
  const root = createRoot(host)
  onTestFinished(() => {
    root.unmount()
    vi.useRealTimers()
    vi.unstubAllGlobals()
  })
  const turns = async () => {
    for (let turn = 0; turn < 10; turn++) {
      await setImmediate()
      await vi.advanceTimersByTimeAsync(0)
    }
  }

  const useNews = createStore(() => ({ count: 0 }))
  const News = () => useNews(({ count }) => count)
  let arrive = (_screen: () => string) => {}
  const Screen = lazily(() => new Promise<() => string>((resolve) => (arrive = resolve)))
  root.render(
    <>
      <News />
      <UntilLoaded>
        <Screen />
      </UntilLoaded>
    </>,
  )
  await turns()
  arrive(() => ' screen')
  useNews.setState({ count: 1 })
  await turns()
  expect(host.textContent).toBe('1 screen')
})
