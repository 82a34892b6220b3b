import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { type PetFriend, ROOM_PETS_MAX } from '#shared/pet/social.ts'
import { BattleChallengeButton } from '../battles/challenge-button.tsx'
import { useUserName } from '../widgets/user-name.ts'
import { RelationMeter } from './relation-meter.tsx'
import { relationColour } from './relations.ts'

function HouseArt({ isLit }: { isLit: boolean }) {
  return (
    <svg width={64} height={56} viewBox="0 0 64 56" fill="currentColor" aria-hidden>
      <g stroke="currentColor" strokeLinejoin="round">
        <path d="M6 28 32 6l26 22" fill="none" strokeWidth={4} strokeLinecap="round" />
        <path d="M12 26v26h40V26" fillOpacity={0.16} strokeWidth={3.5} />
      </g>
      <rect x={27} y={36} width={10} height={16} rx={2} />
      {[16, 40].map((x) => (
        <rect key={x} x={x} y={32} width={8} height={8} rx={1.5} opacity={isLit ? 1 : 0.35} />
      ))}
    </svg>
  )
}

interface FriendHouseProps {
  friend: PetFriend
  busy: boolean
  onVisit: () => void
  onTrade: () => void
}

export function FriendHouse({
  friend: { userId, relation, away, inRoom, fight },
  busy,
  onVisit,
  onTrade,
}: FriendHouseProps) {
  const owner = useUserName(userId)
  const isFull = inRoom >= ROOM_PETS_MAX
  const title = away ? 'O mascote saiu para passear' : isFull ? 'Cômodo cheio' : `Visitar a casa de ${owner}`
  return (
    <li
      className="item-card friend-house"
      style={cssVars({ tone: relation ? relationColour(relation) : undefined })}
    >
      <Piece title={title} aria-label={title} disabled={busy || away || isFull} onClick={onVisit}>
        <span className="item-art">
          <HouseArt isLit={inRoom > 1} />
        </span>
      </Piece>
      <b>{owner}</b>
      <p>{away ? 'Passeando' : inRoom > 1 ? `${inRoom} de ${ROOM_PETS_MAX} na casa` : 'Em casa'}</p>
      <RelationMeter rel={relation} compact />
      <footer>
        <button type="button" className="btn secondary sm" onClick={onTrade}>
          <Icon name="swap" size={16} />
          Negociar
        </button>
        <BattleChallengeButton
          className="btn secondary sm"
          targetId={userId}
          name={owner}
          away={away}
          fight={fight}
        />
      </footer>
    </li>
  )
}
