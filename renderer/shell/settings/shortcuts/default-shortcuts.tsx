import { DEFAULT_SHORTCUTS } from './shortcut-tables.ts'
import './shortcuts.css'

export function DefaultShortcutSettings() {
  return (
    <>
      <p className="settings-note">Atalhos integrados ao aplicativo para navegação rápida e mensagens.</p>
      <dl className="card default-shortcuts">
        {DEFAULT_SHORTCUTS.map(([keys, description]) => (
          <div key={keys}>
            <dt>{description}</dt>
            <dd>
              <kbd>{keys}</kbd>
            </dd>
          </div>
        ))}
      </dl>
    </>
  )
}
