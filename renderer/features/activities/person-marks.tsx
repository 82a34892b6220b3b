import type { CSSProperties } from 'react'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { myId } from '#core/session/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { PlaceProps } from '#core/ui/places.tsx'
import type { CallActivity } from '#shared/call-games/activities.ts'
import { ACTIVITY_PLACE, activitiesOfUser, useCallActs } from './call-acts/store.ts'
import { siteActivityText, siteGameById } from './site-games/site-activity.ts'
import { SiteGameIcon } from './site-games/site-game-icon.tsx'
import './person-marks.css'

/** What somebody is doing, beside their name. */
export function PersonMarks({ userId, channelId }: PlaceProps['personMarks']) {
  const kinds = useCallActs(({ m }) => activitiesOfUser(m[channelId ?? ''], userId))
  return (
    <>
      <CallActivityMarker kinds={kinds} />
      <ActivityBadge userId={userId} />
    </>
  )
}

function CallActivityMarker({ kinds }: { kinds: CallActivity[] }) {
  if (!kinds.length) return null
  const text = `Em atividade: ${kinds.map((kind) => ACTIVITY_PLACE[kind]).join(', ')}`
  return (
    <span className="activity-mark" role="img" aria-label={text} title={text}>
      <Icon name="rocket" size={15} />
    </span>
  )
}

/** The game that they play on the Vortil site. */
function ActivityBadge({ userId }: { userId: string }) {
  const told = useEntities((s) => s.presences[userId]?.activity)
  const own = useCall((call) => (userId === myId() ? call.activity : null))
  const activity = told ?? own
  if (!activity) return null
  const { id, color } = siteGameById(activity.game)
  const text = siteActivityText(activity)
  return (
    <span
      className="activity-mark role"
      style={{ '--role': color } as CSSProperties}
      role="img"
      aria-label={text}
      title={text}
    >
      <SiteGameIcon game={id} size={14} />
    </span>
  )
}
