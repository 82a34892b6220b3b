import { cutText } from '#core/alerts/notify.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { formatFullDateTime, formatWhen } from '#core/text/dates.ts'
import { type MarkdownToken, splitCodeBlocks } from '#core/text/markdown.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { isGifLink } from '#shared/links.ts'
import type { Message } from '#shared/protocol/records.ts'
import { setPinned } from '../actions.ts'
import { markdownContext } from '../markdown-context.ts'
import { renderMarkdown } from '../markdown-text.tsx'
import { useMentionedNames } from '../names.ts'
import { contentsOf, textOf } from '../messages/contents.ts'
import { GifPicture } from '../messages/message-body.tsx'
import { jumpToMessage } from '../jump.ts'
import { emptyChannelHistory, useMessages } from '../store.ts'
import './pins-panel.css'

const TEXT_MAX = 400

interface PinsPanelProps {
  channelId: string
  anchor: Element
  onClose: () => void
}

/** The channel's pinned messages. */
export function PinsPanel({ channelId, anchor, onClose }: PinsPanelProps) {
  // A message that is pinned or released meanwhile changes the list.
  const pinnedIds = useMessages((s) => {
    const { ids, map } = s.byChannel[channelId] ?? emptyChannelHistory
    return ids.filter((id) => map[id]?.pinned).join()
  })
  const pins = useLoad(
    async (signal) => {
      const list = await api.get(`/channels/${channelId}/pins`, signal)
      useEntities.getState().upsertUsers(list.map(({ author }) => author))
      return list
    },
    [channelId, pinnedIds],
    true,
  )
  const goTo = (message: Message) => {
    onClose()
    void jumpToMessage(message)
  }
  const release = async (message: Message) => {
    if (await setPinned(message, false)) pins.set((list) => list.filter(({ id }) => id !== message.id))
  }
  return (
    <Popover anchor={anchor} align="end" className="pins-panel" label="Mensagens fixadas" onClose={onClose}>
      <header>
        <Icon name="pin" size={18} />
        <h2 className="grow">Mensagens fixadas</h2>
        <IconButton icon="x" size={18} label="Fechar" onClick={onClose} />
      </header>
      <div className="pins-list">
        <Loaded from={pins} empty={<NoPins />}>
          {(list) =>
            list.map((message) => (
              <article key={message.id} className="pin">
                <UserAvatar user={message.author} size={32} />
                <div className="grow">
                  <header>
                    <b className="cut">{displayName(message.author)}</b>
                    <time className="grow cut" title={formatFullDateTime(message.createdAt)}>
                      {formatWhen(message.createdAt)}
                    </time>
                    <button type="button" className="btn sm secondary" onClick={() => goTo(message)}>
                      Ir
                    </button>
                    <IconButton icon="x" size={16} label="Desafixar" onClick={() => release(message)} />
                  </header>
                  <PinBody message={message} />
                </div>
              </article>
            ))
          }
        </Loaded>
      </div>
    </Popover>
  )
}

const NoPins = () => (
  <div className="pins-empty">
    <Icon name="pin" size={28} />
    <b>Nada fixado ainda.</b>
    <p className="muted small">
      Clique com o botão direito numa mensagem e escolha "Fixar mensagem" para ela aparecer aqui.
    </p>
  </div>
)

function PinBody({ message: pinned }: { message: Message }) {
  // It may be edited while the panel is open.
  const message = useMessages((s) => s.byChannel[pinned.channelId]?.map[pinned.id]) ?? pinned
  const { content, serverId } = message
  const context = markdownContext(serverId)
  useMentionedNames(content, context.resolveUser)
  if (isGifLink(content)) return <GifPicture src={content.trim()} />
  const tokens = cutTokens(splitCodeBlocks(textOf(message)), TEXT_MAX)
  return (
    <div className="message-text">
      {tokens.length ? renderMarkdown(tokens, context) : contentsOf(message)}
    </div>
  )
}

/**
 * Shortens a text that is already taken apart, and ends it with "…": cut before, half a spoiler would be none and lie open.
 */
export function cutTokens(tokens: readonly MarkdownToken[], max: number): MarkdownToken[] {
  let left = max
  const cut = (list: readonly MarkdownToken[]): MarkdownToken[] => {
    const kept: MarkdownToken[] = []
    for (const token of list) {
      if (left < 0) break
      if ('c' in token) {
        kept.push({ ...token, c: cut(token.c) })
      } else if ('v' in token) {
        const isWhole = token.v.length <= left
        // Half a link would lead elsewhere.
        if (isWhole || token.t === 'link') kept.push(token)
        else kept.push({ ...token, v: `${cutText(token.v, left)}…` })
        left = isWhole ? left - token.v.length : -1
      } else {
        kept.push(token)
        left--
      }
    }
    return kept
  }
  return cut(tokens)
}
