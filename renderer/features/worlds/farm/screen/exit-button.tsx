import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { petAreas } from '#features/pet/index.ts'
import { BARN_EXIT, HOUSE_EXIT } from '#shared/world/farm/land/interiors.ts'
import { FARM_EXIT, FARM_GATE } from '#shared/world/farm/land/map.ts'
import { EdgeSigns } from '../../screen/view/edge-signs.tsx'
import { SignPlace } from '../../screen/view/world-sign.tsx'
import { useFarm } from '../../stores/farm.ts'
import type { useFarmDoors } from './doors.ts'
import { useFarmScene } from './scene.ts'
import { walkOnFarm } from './walks.ts'

// At the ways out themselves the tool bar would lie over the sign, for who has just come.

/** Over the path it would lie on the pet in a small window. */
const BESIDE_THE_GATE = { x: FARM_GATE.x + 40, y: FARM_GATE.y - 32 }
const BEFORE_THE_BARN_DOOR = { x: BARN_EXIT.x, y: BARN_EXIT.y - 35 }

/** Over the way out of where the pet is. */
export function ExitButton({ arm }: { arm: ReturnType<typeof useFarmDoors>['arm'] }) {
  const place = useFarmScene(({ place }) => place)
  const isVisiting = useFarm(({ vis }) => vis !== null)
  if (!place && !petAreas.has('vila')) return null
  const exit = {
    house: { at: HOUSE_EXIT, label: 'Sair de casa', passage: 'casa_sair' },
    barn: { at: BEFORE_THE_BARN_DOOR, label: 'Sair do celeiro', passage: 'sair' },
    outside: { at: BESIDE_THE_GATE, label: isVisiting ? 'Encerrar a visita' : 'Ir à Vila', passage: 'gate' },
  } as const
  const { at, label, passage } = exit[place ?? 'outside']

  // Inside on the floor, or it would cover who has just come in.
  const lift = place ? 0 : 1.6
  function goOut(): void {
    // Who has just come in stands nearer to the door than counts.
    arm(passage)
    walkOnFarm(place ? (place === 'barn' ? BARN_EXIT : HOUSE_EXIT) : FARM_EXIT)
  }
  return (
    <>
      <SignPlace key={passage} at={at} lift={lift}>
        <Piece className="world-sign" title={place ? label : 'Ir à Vila da Colheita'} onClick={goOut}>
          <Icon name={place ? 'door' : 'chevronDown'} size={14} />
          {label}
        </Piece>
      </SignPlace>
      <EdgeSigns places={[{ id: passage, label, at, lift }]} onPick={goOut} />
    </>
  )
}
