import { Icon } from '#core/ui/controls/icon.tsx'
import { useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { setOverlayEditing } from './runtime.ts'
import { setOverlaySettings } from './settings.ts'

export function TryOverlayButton({ label }: { label: string }) {
  const close = useCloseDialog()
  const open = () => {
    setOverlaySettings({ on: true })
    close()
    setOverlayEditing(true)
  }
  return (
    <button type="button" className="btn secondary" onClick={open}>
      <Icon name="maximize" size={18} />
      {label}
    </button>
  )
}
