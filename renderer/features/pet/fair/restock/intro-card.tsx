import { GoButton } from '#core/ui/play/pieces.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { Cover } from '#core/ui/play/stage.tsx'
import { plural } from '#core/text/amounts.ts'
import { RESTOCK_TIERS } from './tiers.ts'

interface IntroCardProps {
  title: string
  level: number
  seconds: (level: number) => number
  steps: (level: number) => string[]
  onStart: () => void
}

export function IntroCard({ title, level, seconds, steps, onStart }: IntroCardProps) {
  return (
    <Cover className="restock-card restock-intro">
      <h3>{title}</h3>
      <Tag tone="var(--toy-yellow)" title="A dificuldade sobe com o número de barracas que você tem">
        Dificuldade {level} de 8 · {plural(level, 'barraca', 'barracas')}
      </Tag>
      <ol>
        {steps(level).map((step) => (
          <li key={step}>{step}</li>
        ))}
      </ol>
      <section className="restock-tiers">
        <h4>Sua nota repõe o estoque ({Math.round(seconds(level))} segundos de jogo)</h4>
        <ul>
          {RESTOCK_TIERS.map(({ band, pct }) => (
            <li key={pct}>
              <b>+{pct}%</b>
              {band} pts
            </li>
          ))}
        </ul>
      </section>
      <GoButton icon="play" autoFocus onClick={onStart}>
        Começar (Enter)
      </GoButton>
    </Cover>
  )
}
