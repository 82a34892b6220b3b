import { useLeaveForm } from '#core/ui/controls/use-draft.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openPoolPanel, useCallPools } from './store.ts'
import './pool-chip.css'

/** Leads to the bets that run in a call. */
export function PoolChip({ channelId }: { channelId: string }) {
  const leaveForm = useLeaveForm()
  const running = useCallPools(({ m }) =>
    Object.values(m).filter((pool) => pool.channelId === channelId && pool.status !== 'done'),
  )
  const voting = running.find(({ status }) => status === 'voting')
  const pool = voting ?? running[0]
  if (!pool) return null
  const text = voting
    ? `Votação: ${pool.title}`
    : running.length > 1
      ? `${running.length} apostas em andamento`
      : pool.title
  return (
    <div className="pool-chip-row">
      <button
        type="button"
        className="pool-chip"
        data-status={pool.status}
        onClick={() => leaveForm(() => openPoolPanel(false, pool.id))}
      >
        <Icon name={voting ? 'trophy' : 'coin'} size={16} />
        <span className="cut">{text}</span>
      </button>
    </div>
  )
}
