/*
 * Covers the stage while the cave loads and while the pet leaves it. The curtain's value picks the
 * picture: nothing when it is 'open', the cave's mouth with a loading plaque when 'closed', and
 * the bare mouth in between. The value also goes to the styles as data-state.
 */
import type { Curtain } from '../../screen/entry/use-curtain.ts'
import { LoadingPlaque } from '../../screen/entry/loading-plaque.tsx'
import type { LoadStep } from '../../stage/world-controller.ts'

/** Shown while the cave is built. */
const CAVE_TIPS = [
  'A picareta quebra as pedras: veio de ferro pede a de cobre, o de ouro pede a de aço, o de irídio pede a de ouro.',
  'Uma das pedras de cada andar esconde a escada. Passe por cima do buraco para descer.',
  'O carrinho volta ao andar 1 e aos de 5 em 5 que você já alcançou.',
  'Do andar 35 em diante é um breu: acenda uma tocha com T. A de cristal também espanta os bichos.',
  'No andar 40 mora o chefe. Leve poções de vida: dessa luta ninguém foge.',
]

interface CaveCurtainProps {
  curtain: Curtain
  step: LoadStep
}

/** The mouth of the cave, before it is built and when the pet leaves. */
export function CaveCurtain({ curtain, step }: CaveCurtainProps) {
  if (curtain === 'open') return null
  return (
    <div className="cave-curtain" data-state={curtain}>
      <MouthArt />
      {curtain === 'closed' && (
        <LoadingPlaque
          label="Descendo a caverna"
          kicker="Descendo a"
          title="Caverna"
          step={step}
          tips={CAVE_TIPS}
        />
      )}
    </div>
  )
}

/**
 * Stretches to any box, as the aspect ratio is not kept. The upper teeth reach down to 48 and the
 * lower ones up to 84, so at least 36 of the 120 units stay open between them.
 */
const MouthArt = () => (
  <svg viewBox="0 0 200 120" preserveAspectRatio="none" aria-hidden>
    <path d="M0 0H200V120H0z" fill="#2b2230" />
    <path
      d="M0 0H200V22L184 34L171 20L158 44L144 24L128 36L112 18L95 40L80 22L66 48L52 26L36 38L20 20L0 36z"
      fill="#1b141f"
    />
    <path
      d="M0 120H200V96L182 84L166 101L149 88L131 104L113 92L97 106L78 90L60 102L43 86L24 100L0 84z"
      fill="#1b141f"
    />
  </svg>
)
