import { showReactionsWhile } from '#features/call/index.ts'
import { useOverlaySettings } from './settings.ts'

showReactionsWhile(() => {
  const { on, reacts } = useOverlaySettings.getState()
  return on && reacts.on
})
