import { useEffect, useRef, useState } from 'react'
import { api } from '#core/net/api.ts'
import { onSignOut } from '#core/session/steps.ts'
import { myId } from '#core/session/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { Message } from '#shared/protocol/records.ts'
import { rpsResult } from '#shared/rolls.ts'
import { nameOfUser } from '../names.ts'
import { playRevealTap, prefersStillness } from './reveal.ts'
import { RollCaption } from './roll-caption.tsx'
import { PersonName, PersonPicture } from './roll-person.tsx'
import { plainResult, type RollOf, type RollProps } from './roll.ts'

const RPS_NAMES = ['Pedra', 'Papel', 'Tesoura']
const SHAKE_MS = 1300

/** What I picked on this device: the server tells nobody until both have played. */
const rpsMyPicks = new Map<string, number>()
// The next account may be the opponent.
onSignOut(() => rpsMyPicks.clear())

export function RpsRoll({ message, roll }: RollProps<'jokenpo'>) {
  // Only who sees the second one play sees the hands shake.
  const [wasOpen] = useState(!roll.done)
  if (!roll.done) return <OpenMatch message={message} roll={roll} />
  return <Outcome message={message} players={roll.players} shakes={wasOpen && !prefersStillness()} />
}

function OpenMatch({ message, roll: { players } }: RollProps<'jokenpo'>) {
  const { id, channelId, serverId } = message
  const [isSending, setIsSending] = useState(false)
  const [pick, setPick] = useState(rpsMyPicks.get(id))
  const isIn = players.some((player) => player.id === myId())
  const isClosed = isSending || isIn || players.length >= 2

  const play = async (chosen: number) => {
    if (isClosed) return
    setIsSending(true)
    try {
      await api.post(`/channels/${channelId}/messages/${id}/jokenpo`, { pick: chosen })
      rpsMyPicks.set(id, chosen)
      setPick(chosen)
    } catch (error) {
      reportError(error)
    } finally {
      setIsSending(false)
    }
  }
  return (
    <>
      <b>Pedra, papel e tesoura</b>
      <div className="rps-picks" role="group" aria-label="Sua jogada">
        {RPS_NAMES.map((name, choice) => (
          <button
            key={name}
            type="button"
            title={isIn ? 'Você já escolheu' : name}
            aria-pressed={pick === choice}
            disabled={isClosed}
            onClick={() => void play(choice)}
          >
            <Hand pick={choice} />
            {name}
          </button>
        ))}
      </div>
      <p className="rps-line">
        {players.map((player) => (
          <span key={player.id} title={`${nameOfUser(player.id, serverId)} já escolheu`}>
            <PersonPicture userId={player.id} serverId={serverId} size={20} />
            <Icon name="check" size={12} />
          </span>
        ))}
        {isIn ? (
          `${pick === undefined ? 'Você já escolheu' : `Você jogou ${RPS_NAMES[pick]!.toLowerCase()}`}. Esperando o adversário…`
        ) : players[0] ? (
          <span>
            <PersonName userId={players[0].id} serverId={serverId} /> já escolheu. Quem encara?
          </span>
        ) : (
          'Escolha sem ninguém ver. Quando duas pessoas jogarem, o resultado aparece.'
        )}
      </p>
    </>
  )
}

interface OutcomeProps {
  message: Message
  players: RollOf<'jokenpo'>['players']
  shakes: boolean
}

function Outcome({ message, players: [first, second], shakes }: OutcomeProps) {
  const [isShaking, setIsShaking] = useState(shakes)
  const started = useRef(shakes)
  useEffect(() => {
    if (!started.current) return
    const timer = setTimeout(() => {
      started.current = false
      setIsShaking(false)
      playRevealTap()
    }, SHAKE_MS)
    return () => clearTimeout(timer)
  }, [])

  if (first?.pick === undefined || second?.pick === undefined)
    return <RollCaption>{plainResult(message)}</RollCaption>
  const { serverId } = message
  const result = rpsResult(first.pick, second.pick)
  const winner = result === 0 ? null : result > 0 ? first : second
  const side = ({ id, pick = 0 }: typeof first) => (
    <div className="rps-side" data-winner={!isShaking && winner?.id === id}>
      <Hand pick={isShaking ? 0 : pick} />
      <PersonName userId={id} serverId={serverId} />
      <small>{isShaking ? '\u00A0' : RPS_NAMES[pick]}</small>
    </div>
  )
  return (
    <>
      <div className="rps-match" data-moving={isShaking}>
        {side(first)}
        <span>x</span>
        {side(second)}
      </div>
      <RollCaption show={!isShaking}>
        {winner ? (
          <>
            <b className="roll-large">
              <PersonName userId={winner.id} serverId={serverId} />
            </b>{' '}
            ganhou!
          </>
        ) : (
          <b className="roll-large">Empate!</b>
        )}
      </RollCaption>
    </>
  )
}

const HANDS = [
  <>
    <path d="M13 27c0-5 3-8 8-8h19c6 0 10 4 10 10v9c0 8-6 14-14 14h-9c-8 0-14-6-14-14Z" />
    <path d="M22 19v12M31 19v12M40 20v11M13 33h20c5 0 5 8 0 8h-7" />
  </>,
  <>
    <path d="M17 9h20l11 11v35H17Z" />
    <path d="M37 9v11h11M24 30h17M24 38h17M24 46h10" />
  </>,
  <>
    <path d="m22 40 22-30M42 40 20 10" />
    <circle cx="18" cy="46" r="7" />
    <circle cx="46" cy="46" r="7" />
  </>,
]

const Hand = ({ pick }: { pick: number }) => (
  <svg className="rps-hand" viewBox="0 0 64 64" aria-hidden="true">
    {HANDS[pick]}
  </svg>
)
