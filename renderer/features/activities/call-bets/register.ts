import { useCall } from '#core/call/store.ts'
import { onGatewayEvent } from '#core/net/events.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { closePoolPanel, loadCallPools, NO_POOLS, onCallPool, useCallPools } from './store.ts'

onGatewayEvent('CALL_POOL', onCallPool)
onReady(loadCallPools)
onSignOut(() => useCallPools.setState(NO_POOLS))

useCall.subscribe(({ channelId, status }, before) => {
  if (channelId !== before.channelId || (status === 'connected' && before.status !== status))
    void loadCallPools()
  if (!channelId && before.channelId) closePoolPanel()
})

fillPlaceWhile(
  'overlays',
  useCallPools,
  ({ show }) => show,
  async () => (await import('./pools-panel.tsx')).PoolsPanel,
)
fillPlaceWhile(
  'callNotes',
  useCallPools,
  ({ m }) => Object.keys(m).length > 0,
  async () => (await import('./pool-chip.tsx')).PoolChip,
)
