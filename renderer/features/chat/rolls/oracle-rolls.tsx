import { useId } from 'react'
import { EIGHT_BALL_ANSWERS } from '#shared/rolls.ts'
import { useRollReveal } from './reveal.ts'
import { RollCaption } from './roll-caption.tsx'
import { PersonName, PersonPicture } from './roll-person.tsx'
import type { RollProps } from './roll.ts'

export function EightBallRoll({ message, roll: { question, v } }: RollProps<'8ball'>) {
  const isShaking = useRollReveal(message, 1800)
  return (
    <>
      <div className="eight-ball" data-moving={isShaking}>
        {isShaking ? <b>8</b> : <span>{EIGHT_BALL_ANSWERS[v]}</span>}
      </div>
      <p className="roll-question">
        <small>Pergunta</small>
        {question}
      </p>
    </>
  )
}

const SHIP_VERDICTS: [from: number, text: string][] = [
  [90, 'Alma gêmea'],
  [75, 'Casal do ano'],
  [55, 'Tem futuro'],
  [35, 'Só amizade mesmo'],
  [15, 'Melhor nem tentar'],
  [0, 'Inimigos mortais'],
]
export const shipVerdict = (percent: number): string =>
  SHIP_VERDICTS.find(([from]) => percent >= from)?.[1] ?? ''

const HEART = 'M16 29C7 22 2 17 2 10a7 7 0 0 1 14-2 7 7 0 0 1 14 2c0 7-5 12-14 19Z'

export function ShipRoll({ message, roll: { a, b, v } }: RollProps<'ship'>) {
  const { serverId } = message
  const isBeating = useRollReveal(message, 1600)
  const clip = useId()
  const height = isBeating ? 0 : v * 0.3
  return (
    <>
      <div className="ship">
        <PersonPicture userId={a} serverId={serverId} size={40} />
        <div className="ship-heart" data-moving={isBeating}>
          <svg viewBox="0 0 32 30" aria-hidden="true">
            <clipPath id={clip}>
              <path d={HEART} />
            </clipPath>
            <rect clipPath={`url(#${clip})`} x="0" y={30 - height} width="32" height={height} />
            <path d={HEART} />
          </svg>
          <b>{isBeating ? '...' : `${v}%`}</b>
        </div>
        <PersonPicture userId={b} serverId={serverId} size={40} />
      </div>
      <RollCaption show={!isBeating}>
        <PersonName userId={a} serverId={serverId} /> + <PersonName userId={b} serverId={serverId} />:{' '}
        <b>{shipVerdict(v)}</b>
      </RollCaption>
    </>
  )
}
