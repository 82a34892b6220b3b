import { useEffect, useRef, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { saveShortcuts } from '../shortcuts/change-shortcuts.ts'
import { PTT_MOUSE_BUTTONS, type SingleKey, singleKey } from '../shortcuts/keys.ts'
import { pauseShortcuts } from '../shortcuts/pause-shortcuts.ts'
import { recorderEvents } from '../shortcuts/recorder.ts'

/** Takes the next key for as long as it has the focus. */
export function PushToTalkKeyField({ id }: { id?: string }) {
  const label = useSession(({ device }) => device && talkShortcuts(device.shortcuts)[0]?.label)
  const [capturing, setCapturing] = useState(false)
  const clicked = useRef(false)
  const ctrlHeld = useRef(false)
  useEffect(() => (capturing ? pauseShortcuts() : undefined), [capturing])

  // It records only while it has the focus.
  const leave = () => (document.activeElement as HTMLElement | null)?.blur()
  const record = (pushToTalk: SingleKey) => {
    const shortcuts = useSession.getState().device?.shortcuts
    if (!shortcuts) return
    // A shortcut of the user's own goes before this key, which would then do nothing.
    const own = shortcuts.customList.find(({ action, vk }) => action === 'ptt' && vk)
    const customList = shortcuts.customList.map((entry) =>
      entry === own
        ? { ...entry, enabled: true, modifiers: undefined, accelerator: undefined, ...pushToTalk }
        : entry,
    )
    saveShortcuts({ ...shortcuts, pushToTalk, customList }, { id: own?.id, ...pushToTalk })
    leave()
  }
  const recorder = recorderEvents<SingleKey>({
    // On Windows, Alt Gr presses the left Ctrl before it: that one counts only when it is let go.
    fromKey: (event) => (event.code === 'ControlLeft' ? null : singleKey(event)),
    buttons: PTT_MOUSE_BUTTONS,
    onRecord: record,
    onStop: leave,
  })
  return (
    <TextInput
      id={id}
      className="shortcut-key"
      aria-label="Tecla do pressione para falar"
      readOnly
      value={capturing ? 'Pressione uma tecla ou um botão lateral do mouse…' : (label ?? 'Nenhuma')}
      data-recording={capturing || undefined}
      onPointerDown={() => (clicked.current = true)}
      onFocus={() => setCapturing(true)}
      onBlur={() => {
        clicked.current = ctrlHeld.current = false
        setCapturing(false)
      }}
      {...(capturing && recorder)}
      onKeyDown={(event) => {
        ctrlHeld.current = event.code === 'ControlLeft'
        // Who goes through the page by the keyboard only passes by.
        if (event.key !== 'Tab' || clicked.current) recorder.onKeyDown(event)
      }}
      onKeyUp={({ nativeEvent }) => {
        const key = ctrlHeld.current && nativeEvent.code === 'ControlLeft' && singleKey(nativeEvent)
        if (key) record(key)
      }}
      onAuxClick={(event) => event.preventDefault()}
    />
  )
}
