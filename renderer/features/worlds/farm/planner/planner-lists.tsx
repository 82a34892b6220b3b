import { Piece } from '#core/ui/play/pieces.tsx'
import {
  BUILD_MOVE_COST,
  BUILDING_KINDS,
  type BuildingKind,
  BUILDINGS,
  type PlacedBuild,
} from '#shared/world/farm/land/buildings.ts'
import { DecorationIcon } from '../../icons/buildings.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'

interface WaitingBuildsProps {
  /** Each kind as often as it waits. */
  kits: readonly BuildingKind[]
  selected: BuildingKind | null
  onSelect: (kind: BuildingKind) => void
}

export function WaitingBuilds({ kits, selected, onSelect }: WaitingBuildsProps) {
  return (
    <div className="planner-waiting">
      <h3>Esperando um lugar</h3>
      {kits.length === 0 && (
        <p>Nada esperando. Compre obras e enfeites com o Seu Damião, o Marceneiro da Vila.</p>
      )}
      {BUILDING_KINDS.filter((kind) => kits.includes(kind)).map((kind) => {
        const { name, w, d } = BUILDINGS[kind]
        const copies = kits.filter((kit) => kit === kind).length
        return (
          <Piece
            key={kind}
            aria-pressed={kind === selected}
            // What was just bought may stand far down the list.
            autoFocus={kind === selected}
            onClick={() => onSelect(kind)}
          >
            <DecorationIcon k={kind} size={28} />
            <b>{name}</b>
            <small>
              {w} × {d} quadrados
              {copies > 1 && ` · ${copies} esperando`}
            </small>
          </Piece>
        )
      })}
    </div>
  )
}

interface MoveBuildPanelProps {
  chosen: PlacedBuild | null
  espigas: number
  onOther: () => void
}

export function MoveBuildPanel({ chosen, espigas, onOther }: MoveBuildPanelProps) {
  return (
    <div className="planner-waiting">
      <h3>Mudança</h3>
      {chosen ? (
        <div className="planner-chosen">
          <DecorationIcon k={chosen.k} size={34} />
          <b>{BUILDINGS[chosen.k].name}</b>
          <small>Clique no lugar novo · R gira</small>
          <button type="button" className="btn sm secondary" onClick={onOther}>
            Outra obra
          </button>
        </div>
      ) : (
        <p>Clique numa obra no mapa para escolher o que muda de lugar.</p>
      )}
      <p>
        Frete e mão de obra do Seu Damião: {BUILD_MOVE_COST} Espigas por mudança. Você tem{' '}
        {formatEspigas(Math.floor(espigas))}.
      </p>
    </div>
  )
}
