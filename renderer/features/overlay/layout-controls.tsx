import { Fragment } from 'react'
import { useQuestion } from '#core/ui/controls/use-question.ts'
import { overlayDisplay } from './geometry.ts'
import { useOverlayRuntime } from './runtime.ts'
import { resetOverlayLayout, setOverlaySettings, useOverlaySettings } from './settings.ts'

// What the settings and the editor over the game both offer for the whole layout.

export function DisplayChoice() {
  const displays = useOverlayRuntime((runtime) => runtime.displays)
  const chosen = useOverlaySettings((settings) => settings.display)
  if (displays.length < 2) return null
  return (
    <select
      className="input overlay-display"
      aria-label="Monitor"
      title="Monitor"
      value={overlayDisplay(displays, chosen)?.id}
      onChange={(event) => setOverlaySettings({ display: event.currentTarget.value })}
    >
      {displays.map(({ id, label, primary, bounds }, at) => (
        <option key={id} value={id}>
          {at + 1}. {primary ? 'Principal' : label} ({bounds.width}×{bounds.height})
        </option>
      ))}
    </select>
  )
}

const ARMED_MS = 3000

/** The first press only asks; a second one soon after it restores the layout. */
export function useLayoutReset(): { armed: boolean; press: () => void } {
  const [armed, setArmed] = useQuestion(ARMED_MS)
  const press = () => {
    setArmed(!armed)
    if (!armed) return
    resetOverlayLayout()
    useOverlayRuntime.setState({ sel: null })
  }
  return { armed, press }
}

export const ShortcutKeys = ({ label }: { label: string }) =>
  label.split(' + ').map((key, at) => (
    <Fragment key={key}>
      {at > 0 && '+'}
      <kbd>{key}</kbd>
    </Fragment>
  ))
