import { LoadingPlaque } from '../../screen/entry/loading-plaque.tsx'
import type { Curtain } from '../../screen/entry/use-curtain.ts'
import type { LoadStep } from '../../stage/world-controller.ts'
import './village-awning.css'

const TIPS = ['Ferreiro, marceneiro, sementes, animais, farmácia e o caixa ficam em volta do chafariz.']

/** A shop's awning, let down over the village while it is built and when the pet leaves. */
export function VillageAwning({ curtain, step }: { curtain: Curtain; step: LoadStep }) {
  if (curtain === 'open') return null
  return (
    <div className="village-awning" data-state={curtain}>
      <Cloth />
      {curtain === 'closed' && (
        <LoadingPlaque
          label="Carregando a Vila"
          kicker="Chegando na"
          title="Vila da Colheita"
          step={step}
          tips={TIPS}
        />
      )}
    </div>
  )
}

const STRIPES = 12
const STRIPE = 120 / STRIPES
/** Each ends in a round flap. */
const stripe = (at: number) => `M${at * STRIPE} 0V100a${STRIPE / 2} 6 0 0 0 ${STRIPE} 0V0z`

const Cloth = () => (
  <svg viewBox="0 0 120 106" preserveAspectRatio="none" aria-hidden>
    {Array.from({ length: STRIPES }, (_, at) => (
      <path key={at} d={stripe(at)} />
    ))}
  </svg>
)
