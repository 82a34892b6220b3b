import { useState } from 'react'

/** A lobby of tiles and the section that one of them opens. Back in the lobby, that tile has the focus again. */
export function useSection<Id extends string>() {
  const [{ open, left }, setState] = useState<{ open?: Id; left?: Id }>({})
  return {
    open,
    leave: () => setState({ left: open }),
    tileOf: (id: Id) => ({ autoFocus: id === left, onClick: () => setState({ open: id }) }),
  }
}
