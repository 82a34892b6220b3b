import { useEffect } from 'react'
import { useCloseDialog } from '../ui/dialogs/modal.tsx'
import { useCall } from './store.ts'

/** Closes a dialog with the call that it is for: its buttons would do nothing. */
export function useCallDialog(): void {
  const close = useCloseDialog()
  const isInCall = useCall((call) => call.channelId !== null)
  useEffect(() => {
    if (!isInCall) close()
  }, [isInCall, close])
}
