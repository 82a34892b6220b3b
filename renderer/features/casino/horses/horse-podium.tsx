import { useSession } from '#core/session/store.ts'
import { HORSES } from '#shared/casino/horses.ts'
import type { HorsesRound } from '#shared/casino/records.ts'
import { PayoutNote } from '../rounds/payout-note.tsx'
import { formatOdds } from '../widgets/formats.ts'
import { HorsePortrait } from './horse-figure.tsx'

const PORTRAIT = { width: 54 }

export function HorsePodium({ table: { info, result, players } }: { table: HorsesRound }) {
  const myId = useSession(({ user }) => user?.id)
  if (!result) return null
  return (
    <div className="horse-podium" role="status">
      <h4>Resultado</h4>
      <ol>
        {result.order.slice(0, 3).map((lane, place) => {
          const { horse, odds } = info.runners[lane]
          const look = HORSES[horse]
          return (
            <li key={lane} data-place={place + 1}>
              <b>{place + 1}º</b>
              <HorsePortrait look={look} num={lane + 1} style={PORTRAIT} />
              <span>{look.name}</span>
              {place === 0 && <small>pagou {formatOdds(odds.vencedor)}</small>}
            </li>
          )
        })}
      </ol>
      <PayoutNote me={players.find(({ userId }) => userId === myId) ?? null} />
    </div>
  )
}
