import { useState } from 'react'
import { ReleaseNoteView } from './release-note-view.tsx'
import { RELEASE_NOTES } from './release-notes.ts'

/** The settings page "Novidades": all notes, one of them open. */
export function NewsTab() {
  const [openId, setOpenId] = useState(RELEASE_NOTES[0]?.id)
  if (!openId) return <p>Nada novo por aqui (ainda).</p>
  return RELEASE_NOTES.map((note) =>
    note.id === openId ? (
      <div key={note.id} className="card">
        <ReleaseNoteView news={note} />
      </div>
    ) : (
      <button key={note.id} type="button" className="card news-closed" onClick={() => setOpenId(note.id)}>
        <span className="muted small">{note.when}</span>
        <b>{note.title}</b>
      </button>
    ),
  )
}
