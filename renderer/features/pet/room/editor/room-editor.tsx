import { memo, useState } from 'react'
import { OwnerPetContext } from '#art/room/owner-pet.ts'
import { piecesIn } from '#shared/pet/collection.ts'
import { floorName } from '#shared/pet/house.ts'
import type { Pet } from '#shared/pet/records.ts'
import { roomFurnitureCap } from '#shared/pet/room.ts'
import { useIsBuilding } from '../../state/care-state.ts'
import { OwnStoreysBar } from '../storeys.tsx'
import { RoomPreview } from './preview.tsx'
import { Shelves } from './shelves.tsx'
import { workingLayout } from './store.ts'
import './editor.css'

const StillShelves = memo(Shelves)

export function RoomEditor({ pet }: { pet: Pet }) {
  const { home, furniture } = pet
  const isBuilding = useIsBuilding(home)
  const [selected, setSelected] = useState<string | null>(null)
  // No positions: a drag must not draw the shelves again.
  const inUse = workingLayout.useCopy(({ copy }) => piecesIn(copy ?? home))
  const placedCount = workingLayout.useCopy(({ copy }) => (copy ?? home).placed.length)
  if (!home.room) return <p className="room-editor-tip">O cômodo ainda não existe.</p>
  return (
    <div className="room-editor">
      <OwnStoreysBar pet={pet} />
      <RoomPreview {...{ home, isBuilding, selected }} onSelect={setSelected} />
      {isBuilding ? (
        <p className="room-editor-tip">A construção ainda não terminou. Assim que acabar, dá para decorar.</p>
      ) : (
        <>
          <p className="room-editor-tip">
            Arraste os móveis (e a caixa de correio, que fica sempre no cômodo) para mudar de lugar. Clique em
            um móvel para aparecer a barra de tamanho embaixo dele. Botão direito em um móvel: trazer para
            frente, enviar para trás ou guardar.{' '}
            <b>
              {placedCount}/{roomFurnitureCap(home.size)} no cômodo
            </b>
            {home.storeys &&
              ` (${floorName(home.storeys.at)}: o que está nos outros andares não aparece aqui)`}
            .
          </p>
          {furniture.length ? (
            <OwnerPetContext value={home.owner}>
              <StillShelves {...{ furniture, inUse }} onPlaced={setSelected} />
            </OwnerPetContext>
          ) : (
            <p className="room-editor-tip">
              Nenhum móvel ainda. Eles vêm das caixas misteriosas e das trocas com amigos.
            </p>
          )}
        </>
      )}
    </div>
  )
}
