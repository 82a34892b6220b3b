import { act } from 'react'
import { expect, test, vi } from 'vitest'
import type { UpdateStatus } from '#shared/host/bridge.ts'
import { render } from '../../../../test/dom.tsx'
import { onLeaving } from '../navigation/leaving.ts'
import { useUi } from '../store.ts'
import { UpdateBar } from './update-bar.tsx'

test('an update is offered once it is ready, and asks before unsent messages are lost', async () => {
  let tell = (_status: UpdateStatus) => {}
  const install = vi.fn(async () => true)
  const updates = {
    status: async () => ({ state: 'none' }),
    install,
    onStatus: (listener: typeof tell) => {
      tell = listener
      return () => {}
    },
  }
  vi.stubGlobal('talvio', { updates })
  const page = await render(<UpdateBar />)
  expect(page.textContent).toBe('')
  await act(async () => tell({ state: 'downloading', version: '1.2.0', percent: 40 }))
  expect(page.textContent).toBe('Baixando a versão 1.2.0… 40%')
  await act(async () => tell({ state: 'ready', version: '1.2.0' }))

  let sending = true
  onLeaving(() => sending)
  const restart = () => act(async () => page.querySelector('button')!.click())
  await restart()
  expect(install).not.toHaveBeenCalled()
  expect(useUi.getState().modals).toMatchObject([{ kind: 'confirm', confirmLabel: 'Reiniciar' }])
  sending = false
  await restart()
  expect(install).toHaveBeenCalledTimes(1)
})
