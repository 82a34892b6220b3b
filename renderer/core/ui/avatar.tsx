import type { CSSProperties } from 'react'
import type { PresenceStatus, User } from '#shared/protocol/records.ts'
import { colorFromId, displayName, initials, statusLabel } from '../text/names.ts'
import './avatar.css'

export function StatusDot({ status, size = 10 }: { status: PresenceStatus; size?: number }) {
  const label = statusLabel(status)
  return (
    <span
      className="status-dot"
      data-status={status}
      style={{ width: size, height: size }}
      role="img"
      aria-label={label}
      title={label}
    />
  )
}

interface ServerIconProps {
  name: string
  iconUrl?: string | null
  id: string
  size?: number
}

export function ServerIcon({ name, iconUrl, id, size = 48 }: ServerIconProps) {
  const style = { '--size': `${size}px`, background: iconUrl ? undefined : colorFromId(id) } as CSSProperties
  return (
    <span className="server-icon" style={style}>
      {iconUrl ? <img src={iconUrl} alt="" draggable={false} /> : initials(name)}
    </span>
  )
}

type Pictured = Pick<User, 'id' | 'username' | 'displayName'> & Partial<Pick<User, 'avatarUrl' | 'frame'>>

interface UserAvatarProps {
  user: Pictured | null | undefined
  size?: number
  status?: PresenceStatus
  speaking?: boolean
}

export function UserAvatar({ user, size = 32, status, speaking }: UserAvatarProps) {
  const picture = user?.avatarUrl
  const style = {
    '--size': `${size}px`,
    background: picture ? undefined : colorFromId(user?.id ?? '0'),
  } as CSSProperties
  return (
    <span className={speaking ? 'avatar speaking' : 'avatar'} style={style}>
      {picture ? <img src={picture} alt="" draggable={false} /> : initials(displayName(user))}
      {user?.frame && <span className="avatar-frame" data-frame={user.frame} aria-hidden="true" />}
      {user?.frame === 'realeza' && size >= 24 && <Crown />}
      {status && <StatusDot status={status} size={Math.round(Math.max(8, size * 0.3))} />}
    </span>
  )
}

function Crown() {
  return (
    <svg className="avatar-crown" viewBox="0 0 46 32" aria-hidden="true">
      <path
        d="M5 28L3 8l11 8L23 3l9 13 11-8-2 20Z"
        fill="#f5c542"
        stroke="#4a2c12"
        strokeWidth="3"
        strokeLinejoin="round"
      />
      <circle cx="23" cy="20" r="4" fill="#8b3fc4" stroke="#4a2c12" strokeWidth="1.5" />
    </svg>
  )
}
