import { useEffect, useId, useRef, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { CustomShortcut } from '#shared/host/device-config.ts'
import { workingList } from '#shared/host/talk-shortcuts.ts'
import { changeShortcuts } from './change-shortcuts.ts'
import { type KeyBinding, MOUSE_BUTTON_KEYS, shortcutFromKeyEvent } from './keys.ts'
import { pauseShortcuts } from './pause-shortcuts.ts'
import { recorderEvents } from './recorder.ts'
import { SHORTCUT_ACTIONS } from './shortcut-tables.ts'
import './shortcuts.css'

const NO_KEY = 'Nenhum atalho definido'

export function CustomShortcutSettings() {
  const list = useSession((s) => s.device?.shortcuts.customList)
  const [recording, setRecording] = useState<string | null>(null)
  useEffect(pauseShortcuts, [])
  if (!list) return null

  const add = () => {
    const id = `sc-${Date.now()}`
    changeShortcuts((now) => [...now, { id, action: 'toggleMute', enabled: true, vk: 0, label: NO_KEY }])
    setRecording(id)
  }
  return (
    <>
      <div className="shortcuts-head">
        <p className="settings-note">
          Atalhos do teclado são atalhos personalizados que permitem a você realizar ações específicas no
          Bramblo sem precisar clicar pelos menus.
        </p>
        <button type="button" className={list.length ? 'btn' : 'btn secondary'} onClick={add}>
          <Icon name="plus" size={18} />
          Adicionar atalho
        </button>
      </div>
      <p className="settings-callout shortcuts-notice">
        <Icon name="info" size={18} />
        Os atalhos estão desativados enquanto esta tela estiver visível.
      </p>
      {list.map((shortcut) => (
        <ShortcutCard
          key={shortcut.id}
          shortcut={shortcut}
          recording={recording === shortcut.id}
          onRecording={(on) => setRecording(on ? shortcut.id : null)}
        />
      ))}
      {list.length === 0 && (
        <EmptyState mascot="dormindo" title="Nenhum atalho personalizado configurado.">
          <button type="button" className="btn" onClick={add}>
            <Icon name="plus" size={18} />
            Criar primeiro atalho
          </button>
        </EmptyState>
      )}
    </>
  )
}

interface ShortcutCardProps {
  shortcut: CustomShortcut
  recording: boolean
  onRecording: (on: boolean) => void
}

function ShortcutCard({ shortcut, recording, onRecording }: ShortcutCardProps) {
  const { id, action, enabled, vk, label } = shortcut
  const box = useRef<HTMLInputElement>(null)
  const field = useId()
  // Only what has the focus gets the keys.
  useEffect(() => {
    if (recording) box.current?.focus()
  }, [recording])

  const edit = (change: Partial<CustomShortcut>) =>
    changeShortcuts((list) => list.map((entry) => (entry.id === id ? { ...entry, ...change } : entry)))
  const record = ({ vk: key, label: name, modifiers, accelerator }: KeyBinding) => {
    edit({ vk: key, label: name, modifiers, accelerator })
    onRecording(false)
  }
  const remove = () => {
    changeShortcuts((list) => list.filter((entry) => entry.id !== id))
    if (recording) onRecording(false)
  }
  const chosen = SHORTCUT_ACTIONS.find((entry) => entry.action === action) ?? SHORTCUT_ACTIONS[0]!
  return (
    <div
      className="card shortcut-card"
      role="group"
      aria-label={chosen.label}
      data-off={!enabled || undefined}
    >
      <div className="shortcut-part">
        <label htmlFor={`${field}-action`}>AÇÃO DE ATALHO DO TECLADO</label>
        <select
          id={`${field}-action`}
          className="input"
          value={action}
          onChange={({ currentTarget }) => {
            edit({ action: currentTarget.value as CustomShortcut['action'] })
            // The key is still awaited.
            if (recording) box.current?.focus()
          }}
        >
          {SHORTCUT_ACTIONS.map((entry) => (
            <option key={entry.action} value={entry.action}>
              {entry.label}
            </option>
          ))}
        </select>
        <small className="muted">{chosen.description}</small>
        {enabled && <RestingNote shortcut={shortcut} />}
      </div>
      <div className="shortcut-part">
        <label htmlFor={`${field}-key`}>ATALHO DO TECLADO</label>
        <TextInput
          ref={box}
          id={`${field}-key`}
          className="shortcut-key"
          data-recording={recording || undefined}
          readOnly
          value={recording ? 'Pressione tecla ou botão lateral...' : vk ? label : NO_KEY}
          {...(recording &&
            recorderEvents<KeyBinding>({
              fromKey: shortcutFromKeyEvent,
              buttons: MOUSE_BUTTON_KEYS,
              onRecord: record,
              onStop: () => onRecording(false),
            }))}
          onAuxClick={(event) => event.preventDefault()}
        />
        <button
          type="button"
          className={recording ? 'btn danger sm' : 'btn secondary sm'}
          onClick={() => onRecording(!recording)}
        >
          {recording ? 'Parar' : vk ? 'Editar atalho' : 'Gravar atalho'}
        </button>
      </div>
      <div className="shortcut-tools">
        <IconButton icon="trash" className="danger" label="Excluir atalho" onClick={remove} />
        <input
          type="checkbox"
          className="toggle"
          aria-label="Atalho ativo"
          checked={enabled}
          onChange={(event) => edit({ enabled: event.currentTarget.checked })}
        />
      </div>
    </div>
  )
}

/** Why a shortcut that is on does nothing. */
function RestingNote({ shortcut: { id, action, vk } }: { shortcut: CustomShortcut }) {
  const device = useSession((s) => s.device!)
  if (action === 'ptt' && device.audio.inputMode !== 'ptt')
    return <small>Só vale no modo "Pressione para falar", em Configurações › Voz e vídeo.</small>
  if (!vk || workingList(device).some((working) => working.id === id)) return null
  return <small>Não vale agora: essa tecla já faz outra coisa.</small>
}
