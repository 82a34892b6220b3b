import { GoButton } from '#core/ui/play/pieces.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { Cover } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { RestockResult } from '#shared/pet/stalls.ts'
import { StarIcon } from '../games/icons.tsx'
import { RESTOCK_TIERS } from './tiers.ts'

const CONFETTI = Array.from({ length: 22 }, (_, at) => ({
  left: `${(4.6 * at) % 100}%`,
  animationDelay: `${((at % 7) * 0.22).toFixed(2)}s`,
  background: `hsl(${(47 * at) % 360} 85% 62%)`,
}))

const toneOf = (stock: number) =>
  stock <= 20 ? 'var(--toy-red)' : stock <= 50 ? 'var(--toy-yellow)' : undefined

interface ResultCardProps {
  result: RestockResult
  onLeave: (result: RestockResult) => void
}

export function ResultCard({ result, onLeave }: ResultCardProps) {
  const { score, stockAdded, newStockPct } = result
  const tier = Math.max(
    0,
    RESTOCK_TIERS.findIndex(({ pct }) => pct === stockAdded),
  )
  const stock = Math.round(newStockPct)
  return (
    <>
      <Cover className="restock-card">
        <div className="restock-stars" role="img" aria-label={`${tier + 1} de 4 estrelas`}>
          {RESTOCK_TIERS.map(({ pct }, at) => (
            <span key={pct} style={cssVars({ wait: `${at * 0.18}s` })}>
              <StarIcon size={46} filled={at <= tier} />
            </span>
          ))}
        </div>
        <h3>{RESTOCK_TIERS.find(({ pct }) => pct === stockAdded)?.message ?? 'Reposição concluída!'}</h3>
        <p>
          Nota <b>{score}</b> de 100
        </p>
        <div className="restock-stock">
          <p>
            <span>Estoque da barraca</span>
            <b>{stock}%</b>
          </p>
          <Meter label="Estoque da barraca" value={newStockPct} max={100} tone={toneOf(newStockPct)} />
          <small>+{stockAdded}% repostos</small>
        </div>
        <GoButton autoFocus onClick={() => onLeave(result)}>
          Voltar para a feira
        </GoButton>
      </Cover>
      {tier === 3 && (
        <div className="restock-confetti" aria-hidden>
          {CONFETTI.map((piece, at) => (
            <i key={at} style={piece} />
          ))}
        </div>
      )}
    </>
  )
}

export function FailedCard({ onLeave }: { onLeave: () => void }) {
  return (
    <Cover className="restock-card">
      <h3>Não deu para validar</h3>
      <p>Tente reabastecer de novo.</p>
      <GoButton autoFocus onClick={onLeave}>
        Voltar para a feira
      </GoButton>
    </Cover>
  )
}
