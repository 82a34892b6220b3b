import { Icon } from '#core/ui/controls/icon.tsx'
import { useSpinPick } from './reveal.ts'
import { RollCaption } from './roll-caption.tsx'
import { PersonName, PersonPicture } from './roll-person.tsx'
import type { RollProps } from './roll.ts'

export function ChoiceRoll({ message, roll: { options, v } }: RollProps<'escolher'>) {
  const { at, isSpinning } = useSpinPick(message, options.length, v)
  return (
    <>
      <div className="roll-options">
        {options.map((option, place) => (
          <span key={place} data-lit={place === at} data-winner={!isSpinning && place === v}>
            {!isSpinning && place === v && <Icon name="check" size={15} />}
            {option}
          </span>
        ))}
      </div>
      <RollCaption show={!isSpinning}>
        Escolhido: <b>{options[v]}</b>
      </RollCaption>
    </>
  )
}

export function RaffleRoll({ message, roll: { pool, v } }: RollProps<'sortear'>) {
  const { serverId } = message
  const drawn = Math.max(0, pool.indexOf(v))
  const { at, isSpinning } = useSpinPick(message, pool.length, drawn)
  return (
    <>
      <div className="roll-people">
        {pool.map((userId, place) => (
          <span key={userId} data-lit={place === at} data-winner={!isSpinning && place === drawn}>
            <PersonPicture userId={userId} serverId={serverId} size={34} />
            {!isSpinning && place === drawn && <Icon name="crown" size={16} />}
          </span>
        ))}
      </div>
      <RollCaption show={!isSpinning}>
        Sorteado:{' '}
        <b className="roll-large">
          <PersonName userId={v} serverId={serverId} />
        </b>
      </RollCaption>
    </>
  )
}
