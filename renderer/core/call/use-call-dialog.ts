import { useEffect, useState } from 'react'
import { useCloseDialog } from '../ui/dialogs/modal.tsx'
import { useCall } from './store.ts'

/** Closes a dialog with the call that it is for: its buttons would do nothing, or show the user to other people. */
export function useCallDialog(): void {
  const close = useCloseDialog()
  const channelId = useCall((call) => call.channelId)
  const [openedIn] = useState(channelId)
  const isOver = channelId === null || channelId !== openedIn
  useEffect(() => {
    if (isOver) close()
  }, [isOver, close])
}
