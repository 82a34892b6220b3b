import { Fragment, type KeyboardEvent, memo, type MouseEvent, type ReactNode, useMemo, useState } from 'react'
import { type MarkdownToken, shortened, splitCodeBlocks } from '#core/text/markdown.ts'
import type { MarkdownContext } from './markdown-context.ts'
import { useMentionedNames } from './names.ts'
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
      @{context.resolveUser(id)}
    </span>
  )
}

interface AskingLinkProps {
  url: string
  onAsk: (url: string) => void
  className?: string
  children: ReactNode
}

/** Leads out of the program only after a question. */
export function AskingLink({ url, onAsk, className, children }: AskingLinkProps) {
  // A middle click would otherwise open the page without one.
  const ask = (event: MouseEvent) => {
    if (event.button > 1) return
    event.preventDefault()
    onAsk(url)
  }
  return (
    <a className={className} href={url} rel="noreferrer noopener" onClick={ask} onAuxClick={ask}>
      {children}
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
      return (
        <AskingLink className="message-link" url={token.v} onAsk={context.onLinkClick}>
          {token.v}
        </AskingLink>
      )
    case 'mention':
      return <Mention id={token.id} context={context} />
    case 'everyone':
      return <span className="mention">@todos</span>
  }
}

export function renderMarkdown(tokens: readonly MarkdownToken[], context: MarkdownContext): ReactNode {
  return tokens.map((token, at) => <Fragment key={at}>{draw(token, context)}</Fragment>)
}

/** A few messages of a thousand mentions would hold up everybody who opens their channel. */
const PIECES_MAX = 200

/** The text of a message. */
export const MarkdownText = memo(function MarkdownText({
  content,
  ctx,
}: {
  content: string
  ctx: MarkdownContext
}) {
  const names = useMentionedNames(content, ctx.resolveUser)
  const tokens = useMemo(
    () => shortened(splitCodeBlocks(content), PIECES_MAX, ctx.resolveUser),
    // eslint-disable-next-line react/exhaustive-deps -- `resolveUser` gives other names then
    [content, ctx, names],
  )
  return renderMarkdown(tokens, ctx)
})
