import { Amount } from '#core/ui/play/facts.tsx'
import type { StallsState } from '#shared/pet/stalls.ts'
import { placeOnMap } from '../../world/scene/walker-sprite.tsx'
import { PlayerStand } from '../art/player-stand.tsx'
import { stallTone } from '../stall-state.ts'

/** Its foot, on the fair's map. */
const FAIR_STAND_POINT = { x: 82, y: 150 }
const SHARE_OF_SCENE = 0.24

interface FairStandProps {
  /** The scene's, in pixels. */
  width: number
  state: StallsState | null
  isOpen: boolean
  onClick: (stand: Element) => void
}

/** The player's own, among the pets. */
export function FairStand({ width, state, isOpen, onClick }: FairStandProps) {
  const { stalls = [], totalCoinsInPots = 0 } = state ?? {}
  const isEmpty = stalls.length === 0
  return (
    <button
      type="button"
      className="fair-stand"
      aria-label="Abrir a sua banca"
      aria-expanded={isOpen}
      title={`Sua banca: clique para ${isEmpty ? 'comprar a primeira barraca' : 'ver as barracas'}`}
      style={{ translate: placeOnMap(FAIR_STAND_POINT), zIndex: FAIR_STAND_POINT.y }}
      onClick={(event) => {
        // In the home column, a click on the scene opens the panel.
        event.stopPropagation()
        onClick(event.currentTarget)
      }}
    >
      <PlayerStand
        size={Math.round(SHARE_OF_SCENE * width)}
        kinds={stalls.length}
        building={stalls.some(({ isUnderConstruction }) => isUnderConstruction)}
        empty={isEmpty}
      />
      <span className="fair-dots">
        {isEmpty ? (
          <i className="fair-dot is-new">+</i>
        ) : (
          stalls.map((stall) => <i key={stall.stallType} className="fair-dot" data-tone={stallTone(stall)} />)
        )}
      </span>
      {totalCoinsInPots > 0 && (
        <span className="fair-pot">
          <Amount value={totalCoinsInPots} />
        </span>
      )}
    </button>
  )
}
