import { type CSSProperties, useEffect, useState } from 'react'
import type { PresenceStatus, User } from '#shared/protocol/records.ts'
import { colorFromId, displayName, initials, statusLabel } from '../../text/names.ts'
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

interface Face {
  picture: string | null | undefined
  name: string
  id: string
  size: number
  lazy?: boolean
}

const TRY_AGAIN_MS = 300_000

/** A picture or, without one that loads, the name's letters on a colour of their own. */
function useFace({ picture, name, id, size, lazy }: Face) {
  const [broken, setBroken] = useState<string>()
  useEffect(() => {
    if (!broken) return
    // A server that was too busy has it later.
    const timer = setTimeout(() => setBroken(undefined), TRY_AGAIN_MS)
    return () => clearTimeout(timer)
  }, [broken])
  const isShown = picture && picture !== broken
  return {
    style: { '--size': `${size}px`, background: isShown ? undefined : colorFromId(id) } as CSSProperties,
    face: isShown ? (
      <img
        loading={lazy ? 'lazy' : undefined}
        src={picture}
        alt=""
        draggable={false}
        onError={() => setBroken(picture)}
      />
    ) : (
      <span aria-hidden="true">{initials(name)}</span>
    ),
  }
}

interface ServerIconProps {
  name: string
  iconUrl?: string | null
  id: string
  size?: number
}

export function ServerIcon({ name, iconUrl, id, size = 48 }: ServerIconProps) {
  const { style, face } = useFace({ picture: iconUrl, name, id, size })
  return (
    <span className="server-icon" style={style}>
      {face}
    </span>
  )
}

type Pictured = Pick<User, 'id' | 'username' | 'displayName'> & Partial<Pick<User, 'avatarUrl' | 'frame'>>

interface UserAvatarProps {
  user: Pictured | null | undefined
  size?: number
  status?: PresenceStatus
  speaking?: boolean
  /** For a list of hundreds: their photos, all fetched at once, make the window stutter for seconds. */
  lazy?: boolean
}

export function UserAvatar({ user, size = 32, status, speaking, lazy }: UserAvatarProps) {
  const { style, face } = useFace({
    picture: user?.avatarUrl,
    name: displayName(user),
    id: user?.id ?? '0',
    size,
    lazy,
  })
  return (
    <span className={speaking ? 'avatar speaking' : 'avatar'} style={style}>
      {face}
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
