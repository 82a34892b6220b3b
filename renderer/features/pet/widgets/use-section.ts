import { useState } from 'react'
import { isByPointer } from '#core/ui/layers/keyboard.ts'

/** A lobby of tiles and the section that one of them opens. Back in the lobby by key, that tile has the focus again. */
export function useSection<Id extends string>(first?: string) {
  const [{ open, part, left }, setState] = useState(() => {
    const [open, part] = first?.split('/') ?? []
    return { open, part } as { open?: Id; part?: string; left?: Id }
  })
  return {
    open,
    /** Of the section that it began with: "trades" of "furniture/trades". */
    part,
    leave: () => setState({ left: open }),
    tileOf: (id: Id) => ({ autoFocus: id === left && !isByPointer(), onClick: () => setState({ open: id }) }),
  }
}
