import { useEffect, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { FormRow } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { ShortcutKeys } from '#features/overlay/index.ts'
import type { CustomShortcut } from '#shared/host/device-config.ts'
import { changeShortcuts } from '../shortcuts/change-shortcuts.ts'
import { type KeyBinding, MOUSE_BUTTON_KEYS, shortcutFromKeyEvent } from '../shortcuts/keys.ts'
import { pauseShortcuts } from '../shortcuts/pause-shortcuts.ts'
import { recorderEvents } from '../shortcuts/recorder.ts'
import '../shortcuts/shortcuts.css'

const isEditKey = ({ action }: CustomShortcut) => action === 'overlayEdit'

function save({ vk, label, modifiers, accelerator }: KeyBinding): void {
  const binding = { vk, label, modifiers, accelerator, enabled: true }
  changeShortcuts((list) =>
    list.some(isEditKey)
      ? list.map((entry) => (entry === list.find(isEditKey) ? { ...entry, ...binding } : entry))
      : [...list, { id: 'sc-ovl-edit', action: 'overlayEdit', ...binding }],
  )
}

/** The key that opens the editor over the game. */
export function OverlayEditShortcut() {
  const shortcut = useSession((s) => s.device?.shortcuts.customList.find(isEditKey))
  const [recording, setRecording] = useState(false)
  useEffect(() => (recording ? pauseShortcuts() : undefined), [recording])
  const stop = () => setRecording(false)
  return (
    <div className="card">
      <FormRow
        label="Atalho para editar"
        description="Funciona em qualquer lugar, até no meio do jogo. Aperte de novo para fechar."
      >
        <button
          type="button"
          className="btn secondary"
          aria-pressed={recording}
          onClick={() => setRecording(!recording)}
          onBlur={stop}
          {...(recording &&
            recorderEvents<KeyBinding>({
              fromKey: shortcutFromKeyEvent,
              buttons: MOUSE_BUTTON_KEYS,
              onRecord(binding) {
                save(binding)
                stop()
              },
              onStop: stop,
            }))}
          onAuxClick={(event) => event.preventDefault()}
        >
          {recording ? (
            <>
              Aperte as teclas… <small className="muted">Esc cancela</small>
            </>
          ) : (
            <>
              {shortcut?.enabled && shortcut.vk ? <ShortcutKeys label={shortcut.label} /> : 'Sem atalho'}
              <Icon name="pencil" size={13} />
              Mudar
            </>
          )}
        </button>
      </FormRow>
    </div>
  )
}
