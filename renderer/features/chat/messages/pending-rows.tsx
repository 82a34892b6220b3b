import { useSession } from '#core/session/store.ts'
import type { Message, User } from '#shared/protocol/records.ts'
import { type PendingSend, useMessages } from '../store.ts'
import { beginsDay, continues } from './grouping.ts'
import { DayDivider } from './message-block.tsx'
import { PendingRow } from './pending-row.tsx'

export const usePendingSends = (channelId: string): PendingSend[] =>
  useMessages((s) => Object.values(s.pending).filter((entry) => entry.channelId === channelId))

interface PendingRowsProps {
  pending: PendingSend[]
  last: Message | undefined
  me: string | undefined
}

export function PendingRows({ pending, last, me = '' }: PendingRowsProps) {
  const isConnected = useSession((s) => s.gateway === 'connected')
  const upload = pending.findIndex(({ status }) => status === 'uploading')
  const waitsFor = ({ status }: PendingSend, at: number) =>
    status === 'sending' &&
    (!isConnected ? 'a conexão' : upload >= 0 && upload < at && 'o envio dos arquivos acima')
  return pending.map((entry, at) => {
    const sent = (createdAt: number) => ({
      createdAt: new Date(createdAt).toISOString(),
      type: 'default' as const,
      author: { id: me } as User,
    })
    const before = at ? sent(pending[at - 1]!.createdAt) : last
    const message = sent(entry.createdAt)
    return (
      <div key={entry.nonce}>
        {beginsDay(message, before) && <DayDivider at={entry.createdAt} />}
        <PendingRow
          entry={entry}
          grouped={!entry.replyToId && continues(message, before)}
          waitsFor={waitsFor(entry, at)}
        />
      </div>
    )
  })
}
