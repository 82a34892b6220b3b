import { useCall } from '#core/call/store.ts'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { NameTag } from '#core/ui/play/seats.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import {
  canPickPlayer,
  type CityPlayer,
  type CityView,
  type NightKind,
} from '#shared/call-games/city-view.ts'
import { CITY_ROLES } from '#shared/call-games/city.ts'
import { PlayerPet } from '../../kit/player-pet.tsx'
import { PlayerAvatar, usePlayerName } from '../../kit/players.tsx'
import { ROLE_ICON, ROLE_TONE } from '../roles.tsx'
import { personLook, votersFor } from './looks.ts'

const VOTERS_SHOWN = 5
const SPARKLES = [0, 1, 2, 3, 4, 5, 6, 7]

const MARKS: Record<NightKind | 'vote', { icon: IconName; tone: string }> = {
  kill: { icon: 'swords', tone: 'var(--toy-red)' },
  save: { icon: 'heartPulse', tone: 'var(--toy-green)' },
  check: { icon: 'search', tone: 'var(--toy-blue)' },
  vote: { icon: 'gavel', tone: '#ffa24d' },
}

interface CityPersonProps {
  player: CityPlayer
  view: CityView
  me: string
  elapsed: number
  selected?: string
  onPick: (userId: string) => void
  size: number
  topVoted?: string
}

export function CityPerson({ player, view, me, elapsed, selected, onPick, size, topVoted }: CityPersonProps) {
  const { id } = player
  const { phase, night, votes, checks } = view
  const role = player.role ?? (id === me && phase !== 'roles' ? view.role : undefined)
  const name = usePlayerName(id)
  const { ghost, animation, mood, caption } = personLook(player, view, elapsed, topVoted)
  const talking = useCall(({ speaking }) => Boolean(speaking[id]) && !ghost && phase !== 'night')
  const isPickable = canPickPlayer(view, me, player)

  const task = phase === 'night' ? night : undefined
  const isMyPick = id === selected || id === (phase === 'vote' ? votes?.[me] : task?.pick)
  const isPartnersPick = task?.team?.some(({ pick }) => pick === id)
  const kind = phase === 'vote' ? 'vote' : task?.kind
  const mark = kind && MARKS[kind]
  const voters = phase === 'vote' || phase === 'verdict' ? votersFor(view, id) : []
  const check = checks?.find((result) => result.id === id)

  return (
    <button
      type="button"
      className="play-seat city-person"
      title={isPickable ? `Escolher ${name}` : name}
      disabled={!isPickable}
      aria-pressed={isPickable ? isMyPick : undefined}
      data-picked={isMyPick || undefined}
      data-ghost={ghost || undefined}
      style={cssVars({ mark: mark?.tone })}
      onClick={() => onPick(id)}
    >
      <span className="city-above">
        {caption && (
          <Tag className="city-caption" tone="var(--toy-green)">
            {caption}
          </Tag>
        )}
        {mark && (isMyPick || isPartnersPick) && (
          <span className="city-mark">
            <Icon name={mark.icon} size={18} />
          </span>
        )}
        {voters.length > 0 && (
          <span key={voters.length} className="city-votes play-pop">
            <b>{voters.length}</b>
            {voters.slice(0, VOTERS_SHOWN).map((voter) => (
              <PlayerAvatar key={voter} userId={voter} size={18} />
            ))}
          </span>
        )}
      </span>
      <span className="city-figure" data-animation={animation}>
        <PlayerPet userId={id} {...{ size, mood, talking }} />
        {(animation === 'heal' || animation === 'revive') &&
          SPARKLES.map((index) => (
            <i key={index} aria-hidden="true" style={cssVars({ index })}>
              +
            </i>
          ))}
      </span>
      <span className="city-name">
        {role && (
          <span
            className="role-dot play-pop"
            title={CITY_ROLES[role].name}
            style={cssVars({ tone: ROLE_TONE[role] })}
          >
            <Icon name={ROLE_ICON[role]} size={12} />
          </span>
        )}
        <NameTag name={name} isMe={id === me} />
      </span>
      <span className="city-below">
        {check && (
          <Tag tone={check.killer ? 'var(--toy-red)' : 'var(--toy-green)'}>
            {check.killer ? 'assassino' : 'inocente'}
          </Tag>
        )}
        {isPartnersPick && <Tag tone="var(--toy-red)">alvo do parceiro</Tag>}
      </span>
    </button>
  )
}
