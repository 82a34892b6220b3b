import { useEffect } from 'react'
import { loadMembers } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Waiting } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import type { Message } from '#shared/protocol/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import './own-page.css'

// What the pages have in common that show a person their own past.

interface Loading {
  error: string | null
  reload: () => void
}

/** Loads with the page; neither old data nor an old error outlives a reload. */
export function useApiGet<T>(path: AddressOf<'GET', T>): Loading & { data: T | undefined } {
  const { value, loading, error, reload } = useLoad((signal) => api.get(path, signal), [path])
  return { data: loading ? undefined : value, error: loading ? null : error, reload }
}

interface PageHeaderProps {
  icon: IconName
  title: string
  sub?: string
}

export function PageHeader({ icon, title, sub }: PageHeaderProps) {
  return (
    <header className="view-head">
      <Icon name={icon} />
      <h1>{title}</h1>
      {sub && <span className="page-header-sub muted cut">{sub}</span>}
    </header>
  )
}

export function LoadingOrError({ error, reload }: Loading) {
  if (!error) return <Waiting />
  return (
    <EmptyState mascot="triste" title={error}>
      <button type="button" className="btn sm secondary" onClick={reload}>
        Tentar de novo
      </button>
    </EmptyState>
  )
}

const longDay = new Intl.DateTimeFormat('pt-BR', {
  day: 'numeric',
  month: 'long',
  year: 'numeric',
  timeZone: 'UTC',
})

/** A calendar day ("2026-03-07") in words, the same one in every time zone. */
export function formatIsoDay(day: string): string {
  const date = new Date(`${day}T12:00:00Z`)
  return Number.isNaN(date.getTime()) ? '' : longDay.format(date)
}

/** Brings the names of those whom old messages mention: their servers may not have been opened yet. */
export function useMentionedPeople(messages: readonly Message[] | undefined): void {
  useEffect(() => {
    if (!messages) return
    useEntities.getState().upsertUsers(messages.map(({ author }) => author))
    const servers = new Set(
      messages.flatMap(({ serverId, content }) => (/<@\d/.test(content) ? serverId : [])),
    )
    for (const serverId of servers) if (serverId) void loadMembers(serverId).catch(() => {})
  }, [messages])
}
