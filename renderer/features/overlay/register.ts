import { onSignOut } from '#core/session/steps.ts'
import { fillPlaceLazily } from '#core/ui/places.tsx'
import { showReactionsWhile } from '#features/call/index.ts'
import { hasOverlay, setOverlayEditing } from './runtime.ts'
import { useOverlaySettings } from './settings.ts'

showReactionsWhile(() => {
  const { on, reacts } = useOverlaySettings.getState()
  return on && reacts.on
})

fillPlaceLazily('overlays', async () => (await import('./windows/overlay-host.tsx')).OverlayHost)
if (hasOverlay())
  fillPlaceLazily('tryOverlay', async () => (await import('./try-button.tsx')).TryOverlayButton)
onSignOut(() => setOverlayEditing(false))
