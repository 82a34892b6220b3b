import type { SyntheticEvent } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { showToast } from '#core/ui/store.ts'
import { floorName } from '#shared/pet/house.ts'
import type { Pet } from '#shared/pet/records.ts'
import { workingLayout } from './editor/store.ts'
import { roomRequest } from './requests.ts'
import './controls.css'

export async function goToStorey(at: number): Promise<void> {
  await workingLayout.commit()
  // What could not be saved yet belongs to this storey.
  if (workingLayout.useCopy.getState().copy) return
  await roomRequest('post', '/pets/@me/room/floor', { at })
}

export async function setHomeStorey(at: number): Promise<void> {
  if (await roomRequest('put', '/pets/@me/room/floor-home', { at }))
    showToast(`${floorName(at)} agora é o andar padrão.`, 'success')
}

const keepInside = (event: SyntheticEvent) => event.stopPropagation()

interface FloorsBarProps {
  at: number
  count: number
  home: number
  onGo: (storey: number) => unknown
  owner?: boolean
}

export function FloorsBar({ at, count, home, onGo, owner }: FloorsBarProps) {
  if (count <= 1) return null
  const isTop = at >= count - 1
  return (
    <div
      className="room-controls floors-bar"
      role="group"
      aria-label="Andares do cômodo"
      onPointerDown={keepInside}
      onClick={keepInside}
    >
      <IconButton
        icon="chevronDown"
        size={18}
        label="Descer"
        title={at > 0 ? `Descer para o ${floorName(at - 1)}` : 'Este é o térreo'}
        disabled={at <= 0}
        onClick={() => onGo(at - 1)}
      />
      <b aria-live="polite">{floorName(at)}</b>
      <IconButton
        icon="chevronUp"
        size={18}
        label="Subir"
        title={isTop ? 'Não tem andar acima' : `Subir para o ${floorName(at + 1)}`}
        disabled={isTop}
        onClick={() => onGo(at + 1)}
      />
      {owner && (
        <IconButton
          icon="star"
          size={18}
          label="Andar padrão"
          title={
            at === home
              ? 'Este é o andar padrão: você aparece aqui ao abrir o app, e as visitas chegam aqui'
              : 'Tornar este o andar padrão'
          }
          className={at === home ? 'is-home' : undefined}
          disabled={at === home}
          onClick={() => setHomeStorey(at)}
        />
      )}
    </div>
  )
}

export function OwnStoreysBar({ pet: { home } }: { pet: Pet }) {
  return home.storeys && <FloorsBar {...home.storeys} owner onGo={goToStorey} />
}
