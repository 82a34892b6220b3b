import { Icon } from '#core/ui/controls/icon.tsx'
import { Mascot } from '#core/ui/look/mascot.tsx'
import { Place, useIsFilled } from '#core/ui/places.tsx'
import type { ReleaseNote } from './release-notes.ts'
import './release-note-view.css'

export function ReleaseNoteView({ news }: { news: ReleaseNote }) {
  const { when, title, intro, mood, items, fixes, action } = news
  return (
    <article className="release-note">
      <header>
        <Mascot mood={mood} size={110} />
        <div>
          <span className="muted small">{when}</span>
          <h3>{title}</h3>
          <p>{intro}</p>
        </div>
      </header>
      <ul>
        {items.map((item) => (
          <li key={item.title}>
            <Icon name={item.icon} size={18} />
            <div>
              <b>{item.title}</b>
              <p>{item.text}</p>
            </div>
          </li>
        ))}
        {fixes && fixes.length > 0 && (
          <li>
            <Icon name="check" size={18} />
            <div>
              <b>Hotfix</b>
              {fixes.map((fix) => (
                <p key={fix}>{fix}</p>
              ))}
            </div>
          </li>
        )}
      </ul>
      {action && <ReleaseNoteAction action={action} />}
    </article>
  )
}

/** Tries what is new, where this program can. */
function ReleaseNoteAction({ action: { label, note } }: { action: NonNullable<ReleaseNote['action']> }) {
  const canTry = useIsFilled('tryOverlay')
  if (!canTry) return note ? <p className="muted small">{note}</p> : null
  return (
    <div className="release-note-action">
      <Place name="tryOverlay" alone="sobreposição" label={label} />
      <span className="muted small">Dá para desligar quando quiser em Configurações › Sobreposição.</span>
    </div>
  )
}
