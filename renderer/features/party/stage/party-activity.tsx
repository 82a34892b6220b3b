import { ActivityTile } from '#features/activities/index.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import { PARTY_GAME_INFO } from '#shared/party/games.ts'
import type { PartyView } from '#shared/party/views.ts'
import { useParty } from '../client.ts'
import { PartyStage } from './party-stage.tsx'

export default function PartyActivity({ focused }: ActivityTileProps) {
  return focused ? <PartyStage /> : <PartyTile />
}

function statusOf({ phase, game }: PartyView): string {
  if (phase === 'lobby') return 'sala de espera'
  if (phase === 'end') return 'pódio'
  return game ? PARTY_GAME_INFO[game].name : 'festa'
}

function PartyTile() {
  const status = useParty(({ v }) => v && statusOf(v))
  return (
    status && <ActivityTile kind="party" label={`Bramblo Party · ${status}`} title="Abrir o Bramblo Party" />
  )
}
