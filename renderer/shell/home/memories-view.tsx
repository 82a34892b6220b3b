import { Suspense, useMemo } from 'react'
import { displayName } from '#core/text/names.ts'
import { useToday } from '#core/text/today.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { formatMinutes } from '#shared/durations.ts'
import type { MemoryPeriod } from '#shared/protocol/answers.ts'
import { MemoryCard } from './memory-card.tsx'
import { formatIsoDay, LoadingOrError, PageHeader, useApiGet, useMentionedPeople } from './own-page.tsx'
import './memories-view.css'

const FACES_MAX = 4

interface Memories {
  today: string
  periods: MemoryPeriod[]
}

/** What happened on a day like today. The program may stay open for weeks: each day begins anew. */
export const MemoriesView = () => <DayInThePast key={useToday()} />

function DayInThePast() {
  const { data, error, reload } = useApiGet<Memories>('/me/memories')
  useMentionedPeople(useMemo(() => data?.periods.flatMap(({ messages }) => messages), [data]))
  const waiting = <LoadingOrError error={error} reload={reload} />
  return (
    <>
      <PageHeader icon="history" title="Nesse dia" sub={data && formatIsoDay(data.today)} />
      <div className="own-page">
        <Suspense fallback={waiting}>
          {!data
            ? waiting
            : data.periods.length === 0
              ? NOTHING
              : data.periods.map((period) => <Period key={period.key} period={period} />)}
        </Suspense>
      </div>
    </>
  )
}

const NOTHING = (
  <EmptyState mascot="dormindo" title="Nenhuma lembrança para hoje">
    Ainda não aconteceu nada num dia como hoje. Volte amanhã, ou faça história hoje mesmo!
  </EmptyState>
)

function Period({ period }: { period: MemoryPeriod }) {
  const { label, date, call, messages } = period
  return (
    <section className="memory-period">
      <h2>
        {label} <small>{formatIsoDay(date)}</small>
      </h2>
      {call && <PastCall {...call} />}
      {messages.map((message) => (
        <MemoryCard key={message.id} m={message} p={period} />
      ))}
    </section>
  )
}

function PastCall({ minutes, with: people }: NonNullable<MemoryPeriod['call']>) {
  const names = people.map((user) => displayName(user)).join(', ')
  return (
    <div className="memory-call">
      <Icon name="phone" size={18} />
      <span>
        {formatMinutes(minutes)} em call{names && ` com ${names}`}
      </span>
      {people.length > 0 && (
        <span className="memory-faces">
          {people.slice(0, FACES_MAX).map((user) => (
            <UserAvatar key={user.id} user={user} size={22} />
          ))}
        </span>
      )}
    </div>
  )
}
