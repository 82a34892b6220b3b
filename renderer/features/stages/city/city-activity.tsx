import { ActivityTile } from '#features/activities/index.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import { CityStage } from './city-stage.tsx'
import { useCity } from './client.ts'

export default function CityActivity({ focused }: ActivityTileProps) {
  return focused ? <CityStage /> : <CityTile />
}

function statusOf({ phase, day }: CityView): string {
  if (phase === 'lobby') return 'esperando moradores'
  if (phase === 'end') return 'fim de jogo'
  return `${phase === 'night' ? 'noite' : 'dia'} ${day}`
}

function CityTile() {
  const status = useCity((city) => city.v && statusOf(city.v))
  return (
    status && <ActivityTile kind="city" label={`Cidade Dorme · ${status}`} title="Abrir a Cidade Dorme" />
  )
}
