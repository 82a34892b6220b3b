/*
 * Covers the farm with two drawn doors until the curtain is open, then renders nothing. The plaque
 * with tips and progress stands there just while the curtain is `closed`, so it is gone as soon as
 * the doors are in any other state.
 */
import { LoadingPlaque } from '../../screen/entry/loading-plaque.tsx'
import type { Curtain } from '../../screen/entry/use-curtain.ts'
import type { LoadStep } from '../../stage/world-controller.ts'
import { FARM_TIPS } from './tips.ts'
import './loading-doors.css'

interface LoadingDoorsProps {
  curtain: Curtain
  step: LoadStep
  title: string
}

/** The barn's two doors, closed before the farm while it is built. */
export function LoadingDoors({ curtain, step, title }: LoadingDoorsProps) {
  if (curtain === 'open') return null
  return (
    <div className="farm-doors" data-state={curtain}>
      <BarnDoorArt />
      <BarnDoorArt />
      {curtain === 'closed' && (
        <LoadingPlaque
          label="Carregando a fazenda"
          kicker="Abrindo a porteira de"
          tips={FARM_TIPS}
          {...{ title, step }}
        />
      )}
    </div>
  )
}

/**
 * Seven upright lines, each in the middle of a strip 14.3 wide, from about x 7 to x 93 in a view
 * box of 100.
 */
const PLANKS = Array.from({ length: 7 }, (_, i) => `M${(14.3 * (i + 0.5)).toFixed(1)} 0V200`).join('')

const BarnDoorArt = () => (
  <svg viewBox="0 0 100 200" preserveAspectRatio="none" aria-hidden>
    <path d="M0 0H100V200H0z" fill="#b8392f" />
    <path d={PLANKS} stroke="#8f271f" strokeWidth="1" />
    <g fill="none" stroke="#fbf3e6" strokeWidth="5">
      <path d="M4 4L96 196M96 4L4 196M4 100H96" />
      <path d="M4 4H96V196H4z" strokeWidth="7" />
    </g>
  </svg>
)
