import type { ReactNode } from 'react'
import type { PresenceStatus, User } from '#shared/protocol/records.ts'
import { displayName } from '../../text/names.ts'
import { UserAvatar } from './avatar.tsx'
import './person-row.css'

interface PersonRowProps {
  user: User | null | undefined
  nickname?: string | null
  status?: PresenceStatus
  size?: number
  /** Second line. */
  detail?: ReactNode
  /** A sign after the name. */
  mark?: ReactNode
  /** The user name after the shown one. */
  showUsername?: boolean
  /** Makes picture and text a button. */
  onClick?: () => void
  /** What can be done with the person, at the end of the row. */
  children?: ReactNode
}

export function PersonRow({
  user,
  nickname,
  status,
  size = 36,
  detail,
  mark,
  showUsername,
  onClick,
  children,
}: PersonRowProps) {
  const person = (
    <>
      <UserAvatar user={user} size={size} status={status} />
      <span className="grow">
        <span className="person-row-name">
          <b>{displayName(user, nickname)}</b>
          {mark}
          {showUsername && user && <span className="muted"> @{user.username}</span>}
        </span>
        {detail && <small className="cut">{detail}</small>}
      </span>
    </>
  )
  return (
    <div className="person-row" role="group" aria-label={displayName(user, nickname)}>
      {onClick ? (
        <button type="button" className="person-row-main" onClick={onClick}>
          {person}
        </button>
      ) : (
        <span className="person-row-main">{person}</span>
      )}
      {children}
    </div>
  )
}
