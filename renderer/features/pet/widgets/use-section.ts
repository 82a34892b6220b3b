import { useState } from 'react'

/** A lobby of tiles and the section that one of them opens. Back in the lobby, that tile has the focus again. */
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
    tileOf: (id: Id) => ({ autoFocus: id === left, onClick: () => setState({ open: id }) }),
  }
}
