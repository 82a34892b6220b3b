import { Fragment, type KeyboardEvent, memo, type MouseEvent, type ReactNode, useMemo, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { type MarkdownToken, splitCodeBlocks } from '#core/text/markdown.ts'
import type { MarkdownContext } from './markdown-context.ts'
import './markdown-text.css'

const isPress = ({ key }: KeyboardEvent) => key === 'Enter' || key === ' '

/** Hidden until it is clicked. That click only reveals: it must not open a link inside. */
export function SpoilerSpan({ children }: { children: ReactNode }) {
  const [shown, setShown] = useState(false)
  if (shown) return <span className="spoiler-span">{children}</span>
  const label = 'Spoiler: clique para revelar'
  const reveal = (event: MouseEvent | KeyboardEvent) => {
    event.preventDefault()
    event.stopPropagation()
    setShown(true)
  }
  return (
    <span
      className="spoiler-span"
      data-hidden
      role="button"
      tabIndex={0}
      aria-label={label}
      title={label}
      onClick={reveal}
      onKeyDown={(event) => isPress(event) && reveal(event)}
    >
      <span inert>{children}</span>
    </span>
  )
}

function Mention({ id, context }: { id: string; context: MarkdownContext }) {
  // Names may be loaded after the messages.
  const name = useEntities(() => context.resolveUser(id))
  return (
    <span
      className="mention"
      data-me={id === context.selfId || undefined}
      role="button"
      tabIndex={0}
      onClick={() => context.onMentionClick(id)}
      onKeyDown={(event) => {
        if (!isPress(event)) return
        event.preventDefault()
        context.onMentionClick(id)
      }}
    >
      @{name}
    </span>
  )
}

function MessageLink({ url, context }: { url: string; context: MarkdownContext }) {
  // A middle click would otherwise open the page without a question.
  const ask = (event: MouseEvent) => {
    if (event.button > 1) return
    event.preventDefault()
    context.onLinkClick(url)
  }
  return (
    <a className="message-link" href={url} rel="noreferrer noopener" onClick={ask} onAuxClick={ask}>
      {url}
    </a>
  )
}

function draw(token: MarkdownToken, context: MarkdownContext): ReactNode {
  switch (token.t) {
    case 'text':
      return token.v
    case 'br':
      return <br />
    case 'code':
      return <code className="message-code">{token.v}</code>
    case 'block':
      return (
        <pre className="message-code" data-lang={token.lang || undefined}>
          <code>{token.v}</code>
        </pre>
      )
    case 'b':
      return <strong>{renderMarkdown(token.c, context)}</strong>
    case 'i':
      return <em>{renderMarkdown(token.c, context)}</em>
    case 's':
      return <s>{renderMarkdown(token.c, context)}</s>
    case 'u':
      return <u>{renderMarkdown(token.c, context)}</u>
    case 'spoiler':
      return <SpoilerSpan>{renderMarkdown(token.c, context)}</SpoilerSpan>
    case 'link':
      return <MessageLink url={token.v} context={context} />
    case 'mention':
      return <Mention id={token.id} context={context} />
    case 'everyone':
      return <span className="mention">@todos</span>
  }
}

export function renderMarkdown(tokens: readonly MarkdownToken[], context: MarkdownContext): ReactNode {
  return tokens.map((token, at) => <Fragment key={at}>{draw(token, context)}</Fragment>)
}

/** The text of a message. */
export const MarkdownText = memo(function MarkdownText({
  content,
  ctx,
}: {
  content: string
  ctx: MarkdownContext
}) {
  const tokens = useMemo(() => splitCodeBlocks(content), [content])
  return renderMarkdown(tokens, ctx)
})
