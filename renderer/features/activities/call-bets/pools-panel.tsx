import { type KeyboardEvent, useEffect, useRef } from 'react'
import { useCall } from '#core/call/store.ts'
import { useSession } from '#core/session/store.ts'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { useLeaveForm } from '#core/ui/controls/use-draft.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useClearOfToasts } from '#core/ui/layers/toast-room.ts'
import { cssVars } from '#core/ui/play/style.ts'
import { CALL_BET_LIMITS, type CallPool } from '#shared/call-games/call-bets.ts'
import { compareIds } from '#shared/ids.ts'
import { CreatePool } from './create-pool.tsx'
import { PoolCard } from './pool-card.tsx'
import {
  closePoolPanel,
  entryOf,
  type HeldPool,
  loadCallPools,
  openPoolPanel,
  useCallPools,
} from './store.ts'
import { usePanelPlace } from './use-panel-place.ts'
import './pools-panel.css'

const isDone = ({ status }: CallPool) => status === 'done'
const runningThenNewest = (a: CallPool, b: CallPool) =>
  Number(isDone(a)) - Number(isDone(b)) || compareIds(b.id, a.id)

/** A small window over the whole program: the call goes on behind it. */
export function PoolsPanel() {
  const { m, making, sel, isNews } = useCallPools()
  // A call that is back in a moment must not cost what is written in the form.
  const callId = useCall(({ status, channelId }) =>
    status === 'connected' || status === 'reconnecting' ? channelId : null,
  )
  const userId = useSession((session) => session.user?.id)
  const { left, top, width, handle } = usePanelPlace()
  const panel = useRef<HTMLElement>(null)
  useClearOfToasts(panel, `${left} ${top}`)
  useEffect(() => void loadCallPools(), [])

  const pools = Object.values(m)
    .filter((pool) => pool.channelId === callId || entryOf(pool, userId))
    .sort(runningThenNewest)
  const current: HeldPool | undefined = pools.find(({ id }) => id === sel) ?? pools[0]
  const showsForm = making || (!current && callId !== null)
  const runningHere = pools.filter((pool) => pool.channelId === callId && !isDone(pool)).length
  const mayOpen = !showsForm && callId !== null && runningHere < CALL_BET_LIMITS.ACTIVE_PER_CALL

  const leaveForm = useLeaveForm()
  const close = () => leaveForm(closePoolPanel)
  const closeOnEscape = (event: KeyboardEvent) => {
    if (event.key !== 'Escape') return
    event.preventDefault()
    close()
  }
  return (
    <section
      ref={panel}
      className="pools-panel"
      style={{ left, width, ...cssVars({ top: `${top}px` }) }}
      role="dialog"
      aria-label="Aposta da call"
      data-news={isNews || undefined}
      onKeyDown={closeOnEscape}
    >
      <header {...handle}>
        <Icon name="grip" size={16} className="muted" />
        <Icon name="coin" size={18} />
        <h2 className="grow">{showsForm ? 'Nova aposta' : 'Aposta da call'}</h2>
        {mayOpen && (
          <IconButton icon="plus" size={18} label="Nova aposta" onClick={() => openPoolPanel(true)} />
        )}
        <IconButton icon="x" size={18} label="Fechar" title="Fechar (a aposta continua)" onClick={close} />
      </header>
      {!showsForm && pools.length > 1 && <PoolTabs pools={pools} current={current} />}
      {showsForm && callId ? (
        <CreatePool onDone={() => leaveForm(pools.length ? () => openPoolPanel(false) : closePoolPanel)} />
      ) : !showsForm && current ? (
        <PoolCard key={current.id} pool={current} isHere={current.channelId === callId} userId={userId} />
      ) : (
        <p className="pool-none">
          {showsForm ? 'Entre numa call para abrir uma aposta.' : 'Nenhuma aposta por aqui.'}
        </p>
      )}
    </section>
  )
}

function PoolTabs({ pools, current }: { pools: CallPool[]; current: CallPool | undefined }) {
  const chosen = useRef<HTMLButtonElement>(null)
  const place = pools.findIndex((pool) => pool === current)
  // A settled bet moves behind those that still run, out of sight.
  useEffect(() => {
    chosen.current?.scrollIntoView({ block: 'nearest' })
  }, [place])
  return (
    <div
      className="pool-tabs"
      role="tablist"
      aria-label="Apostas"
      onKeyDown={(event) => arrowKeys(event, '[role=tab]')}
    >
      {pools.map((pool) => (
        <button
          key={pool.id}
          ref={pool === current ? chosen : undefined}
          type="button"
          role="tab"
          aria-selected={pool === current}
          tabIndex={pool === current ? 0 : -1}
          title={pool.title}
          onClick={() => openPoolPanel(false, pool.id)}
        >
          <i data-status={pool.status} />
          <span className="cut">{pool.title}</span>
        </button>
      ))}
    </div>
  )
}
