import { type KeyboardEvent, type MouseEvent, useState } from 'react'
import { partnerOf } from '#core/entities/partner.ts'
import { useEntities } from '#core/entities/store.ts'
import { formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { contentsOf, markdownContext, MarkdownText, textOf } from '#features/chat/index.ts'
import type { Message } from '#shared/protocol/records.ts'

interface SearchResultProps {
  m: Message
  onOpen: () => Promise<void>
}

export function SearchResult({ m, onOpen }: SearchResultProps) {
  const channel = useEntities((s) => s.channels[m.channelId])
  const other = useEntities((s) => partnerOf(s, m.channelId))
  const isDm = channel?.type === 'dm'
  const text = textOf(m)
  const [isOpening, setIsOpening] = useState(false)
  const open = () => {
    setIsOpening(true)
    void onOpen().finally(() => setIsOpening(false))
  }
  // Links, mentions and spoilers in the text keep their click.
  const onClick = ({ target, currentTarget }: MouseEvent) => {
    if ((target as Element).closest('a, button, [role=button]') === currentTarget) open()
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.target !== event.currentTarget || (event.key !== 'Enter' && event.key !== ' ')) return
    event.preventDefault()
    open()
  }
  return (
    <div className="search-result" role="button" tabIndex={0} onClick={onClick} onKeyDown={onKeyDown}>
      <div className="search-result-place">
        <Icon name={isDm ? 'message' : 'hash'} size={12} />
        <span className="grow cut">{isDm ? displayName(other) : channel?.name}</span>
        {isOpening ? <Spinner /> : formatWhen(m.createdAt)}
      </div>
      <UserAvatar user={m.author} size={28} />
      <div className="search-result-text">
        <b>{displayName(m.author)}</b>
        <div>
          {text ? (
            <MarkdownText content={text} ctx={markdownContext(m.serverId)} />
          ) : (
            <span className="muted">{contentsOf(m)}</span>
          )}
        </div>
      </div>
    </div>
  )
}
