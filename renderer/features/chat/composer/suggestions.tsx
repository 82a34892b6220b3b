import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { useLayer } from '#core/ui/layers/layers.ts'
import './suggestions.css'

export interface Suggestion {
  id: string
  view: ReactNode
}

interface SuggestionsProps {
  id: string
  title: string
  items: readonly Suggestion[]
  /** The one that Enter takes; -1 where nothing can be chosen. */
  active: number
  onPick: (at: number) => void
  onClose: () => void
  /** Presses in here don't close the list. */
  around: RefObject<HTMLElement | null>
}

export const optionId = (listId: string, at: number): string => `${listId}-${at}`

/** A list over the text that is being written. The focus stays in the text, and so do the keys. */
export function Suggestions({ id, title, items, active, onPick, onClose, around }: SuggestionsProps) {
  const list = useRef<HTMLDivElement>(null)
  useLayer(list, { close: onClose, closesOn: (target) => !around.current?.contains(target) })
  useEffect(() => {
    document.getElementById(optionId(id, active))?.scrollIntoView({ block: 'nearest' })
  }, [id, active])
  return (
    <div ref={list} className="suggestions" onMouseDown={(event) => event.preventDefault()}>
      <h3>{title}</h3>
      <div id={id} role="listbox" aria-label={title}>
        {items.map((item, at) => (
          <div
            key={item.id}
            id={optionId(id, at)}
            role="option"
            aria-selected={at === active}
            onClick={() => onPick(at)}
          >
            {item.view}
          </div>
        ))}
      </div>
    </div>
  )
}
