import type { Message } from '#shared/protocol/records.ts'
import type { RollResult } from '#shared/rolls.ts'
import { markdownContext } from '../markdown-context.ts'
import { MarkdownText } from '../markdown-text.tsx'
import { ChoiceRoll, RaffleRoll } from './choice-rolls.tsx'
import { CoinRoll, DiceRoll, NumberRoll } from './number-rolls.tsx'
import { EightBallRoll, ShipRoll } from './oracle-rolls.tsx'
import { RollCaption } from './roll-caption.tsx'
import { plainResult } from './roll.ts'
import { RpsRoll } from './rps-roll.tsx'
import './roll-card.css'

/** What a random command drew, with a little suspense while it is fresh. */
export function RollCard({ message }: { message: Message }) {
  const { roll } = message
  if (!roll) return null
  return (
    <div className="roll-card" data-kind={roll.k} role="group" aria-label={plainResult(message)}>
      <RollBody message={message} roll={roll} />
    </div>
  )
}

function RollBody({ message, roll }: { message: Message; roll: RollResult }) {
  switch (roll.k) {
    case 'dado':
      return <DiceRoll message={message} roll={roll} />
    case 'moeda':
      return <CoinRoll message={message} roll={roll} />
    case 'numero':
      return <NumberRoll message={message} roll={roll} />
    case 'escolher':
      return <ChoiceRoll message={message} roll={roll} />
    case 'sortear':
      return <RaffleRoll message={message} roll={roll} />
    case '8ball':
      return <EightBallRoll message={message} roll={roll} />
    case 'ship':
      return <ShipRoll message={message} roll={roll} />
    case 'jokenpo':
      return <RpsRoll message={message} roll={roll} />
    // A newer server's draw.
    default:
      return (
        <RollCaption>
          <MarkdownText content={message.content} ctx={markdownContext(message.serverId)} />
        </RollCaption>
      )
  }
}
