import {
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { useChatClear } from '#core/alerts/chat-clear.ts'
import { plural } from '#core/text/amounts.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useUi } from '#core/ui/store.ts'
import { topInSight } from '../needed.ts'
import { loadNewerMessages, loadNewestMessages, loadOlderMessages, retryPage } from '../pages.ts'
import { type ChannelHistory, useMessages } from '../store.ts'
import { Announcer } from './announcer.tsx'
import { intoBlocks } from './blocks.ts'
import { enterFromBelow, listKeys, nameRow } from './list-keys.ts'
import { MessageBlock } from './message-block.tsx'
import { useMessagePlace } from './message-place.ts'
import { PendingRows, usePendingSends } from './pending-rows.tsx'
import { RowTools } from './row-tools.tsx'
import { keepScrollPlace, type ScrollPlace } from './scroll-place.ts'
import { countUpTo, useShownIds } from './shown-ids.ts'
import { markIfSeen, useUnreadMark } from './use-unread-mark.ts'

/** Nearer to an edge than this, the next page is asked for. */
const EDGE_NEAR = 300
/** Further from the end than this, a button leads back there. */
const END_FAR = 600

interface MessageRowsProps {
  history: ChannelHistory
  focusMessageId: string | null
  intro: ReactNode
  label: string
}

export function MessageRows({ history, focusMessageId, intro, label }: MessageRowsProps) {
  const { channelId, me } = useMessagePlace()
  const { ids, map, era, hasMoreBefore, hasMoreAfter, loading, error, page } = history
  const mark = useChatClear((s) => s.upTo[channelId])
  const pending = usePendingSends(channelId)
  const madeId = useMessages((s) => s.madeId)
  const editingId = useUi((s) => (s.editing?.channelId === channelId ? s.editing.messageId : null))

  const cleared = mark ? countUpTo(ids, mark) : 0
  const { start, showMore, showLess } = useShownIds(history, cleared, focusMessageId ?? editingId)
  // eslint-disable-next-line react/exhaustive-deps -- another stretch of the history has blocks of its own
  const blockOf = useMemo(() => new Map<string, number>(), [era])
  const blocks = useMemo(() => intoBlocks(ids, blockOf, start), [ids, start, blockOf])

  const scroller = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const place = useRef<ScrollPlace>(null)
  const focused = useRef<string | null>(null)
  const [isFar, setIsFar] = useState(false)
  const atEnd = useCallback(() => place.current?.atEnd() ?? true, [])
  const firstUnreadId = useUnreadMark(channelId, history, me, atEnd)

  const loadAtEdges = useEffectEvent(() => {
    const { scrollTop, scrollHeight, clientHeight } = scroller.current!
    const below = scrollHeight - scrollTop - clientHeight
    setIsFar(hasMoreAfter || (!atEnd() && below > END_FAR))
    if (scrollTop < EDGE_NEAR && !showMore() && !error && !mark && hasMoreBefore)
      void loadOlderMessages(channelId)
    if (below < EDGE_NEAR && !error) void loadNewerMessages(channelId)
  })
  const onMove = useEffectEvent(() => {
    loadAtEdges()
    // Arriving at the end draws nothing anew.
    markIfSeen(channelId, atEnd())
  })
  useLayoutEffect(() => {
    const kept = keepScrollPlace(scroller.current!, content.current!, () => onMove())
    place.current = kept
    topInSight.set(channelId, () => kept.topRow()?.getAttribute('data-id') ?? null)
    return () => {
      kept.close()
      topInSight.delete(channelId)
      // A list that is shown again begins at its end, and has the message to find once more.
      focused.current = null
    }
  }, [channelId])

  // Before the changed rows are painted.
  const placedEra = useRef(era)
  useLayoutEffect(() => {
    const kept = place.current!
    if (placedEra.current === era) kept.restore()
    kept.follow(!hasMoreAfter)
    if (placedEra.current !== era) kept.toEnd()
    placedEra.current = era
    // A message is brought into sight once; from then on the reader moves.
    if (focusMessageId !== focused.current) {
      const row =
        focusMessageId && content.current!.querySelector(`[data-id="${CSS.escape(focusMessageId)}"]`)
      if (row || !focusMessageId) {
        kept.keepInMiddle(row || null)
        focused.current = focusMessageId
      }
    }
  })
  const sends = useRef(pending.length)
  useLayoutEffect(() => {
    // Who writes wants to see it arrive.
    if (pending.length > sends.current) place.current!.toEnd()
    sends.current = pending.length
  }, [pending.length])
  const made = useRef(madeId)
  useLayoutEffect(() => {
    if (madeId !== made.current && madeId && map[madeId]) place.current!.toEnd()
    made.current = madeId
    // eslint-disable-next-line react/exhaustive-deps -- once for each message made
  }, [madeId])
  const newest = ids.at(-1)
  useEffect(() => {
    if (atEnd()) showLess()
    // eslint-disable-next-line react/exhaustive-deps -- once for each new message
  }, [newest])
  // Short rows may leave room for more, with nothing to scroll.
  useEffect(() => loadAtEdges(), [ids, start, hasMoreBefore, hasMoreAfter])

  const toPresent = () => {
    if (hasMoreAfter) void loadNewestMessages(channelId)
    place.current!.toEnd()
  }
  const lastShown = ids.length > start ? map[ids.at(-1)!] : undefined
  return (
    <div className="message-list-frame" onKeyDown={listKeys} onFocus={nameRow}>
      <span className="list-start" tabIndex={-1} />
      <div ref={scroller} className="message-list" tabIndex={0} role="log" aria-live="off" aria-label={label}>
        <div ref={content} className="messages">
          {mark ? (
            <ClearedNotice channelId={channelId} hidden={cleared} />
          ) : hasMoreBefore ? (
            <PageEdge
              loading={loading && page === 'older'}
              error={page === 'older' ? error : null}
              channelId={channelId}
            />
          ) : (
            intro
          )}
          {blocks.map(({ key, ids: blockIds }, at) => (
            <MessageBlock
              key={`${era}:${key}`}
              messages={blockIds.map((id) => map[id]!)}
              before={
                at ? map[blocks[at - 1]!.ids.at(-1)!] : start > cleared ? map[ids[start - 1]!] : undefined
              }
              firstUnreadId={firstUnreadId}
              focusId={focusMessageId}
              editingId={editingId}
            />
          ))}
          {hasMoreAfter && (
            <PageEdge
              loading={loading && page !== 'older'}
              error={page === 'older' ? null : error}
              channelId={channelId}
            />
          )}
          <PendingRows pending={pending} last={lastShown} me={me} />
        </div>
      </div>
      <span className="list-end" tabIndex={0} onFocus={enterFromBelow} />
      <RowTools list={scroller} />
      {isFar && (
        <button type="button" className="to-present" onClick={toPresent}>
          Ir para as mensagens recentes <Icon name="chevronDown" size={16} />
        </button>
      )}
      <Announcer />
    </div>
  )
}

interface PageEdgeProps {
  channelId: string
  loading: boolean
  error: string | null
}

/** Where the loaded messages end and others follow. */
function PageEdge({ channelId, loading, error }: PageEdgeProps) {
  return (
    <div className="page-edge">
      {loading && <Spinner />}
      {error && (
        <p role="alert">
          <span className="error">{error}</span>{' '}
          <button type="button" className="link" onClick={() => void retryPage(channelId)}>
            Tentar novamente
          </button>
        </p>
      )}
    </div>
  )
}

function ClearedNotice({ channelId, hidden }: { channelId: string; hidden: number }) {
  const count = hidden > 0 && ` (${plural(hidden, 'mensagem escondida', 'mensagens escondidas')})`
  return (
    <p className="cleared-notice">
      <Icon name="eyeOff" size={16} />
      <span>
        Você limpou este chat na sua tela{count}. Ninguém mais foi afetado.{' '}
        <button type="button" className="link" onClick={() => useChatClear.getState().undo(channelId)}>
          Mostrar de novo
        </button>
      </span>
    </p>
  )
}
