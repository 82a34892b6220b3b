import { useEffect } from 'react'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { markNewsSeen } from './news-dot.ts'
import { ReleaseNoteView } from './release-note-view.tsx'
import { RELEASE_NOTES } from './release-notes.ts'

/** One release note; the newest when none is asked for, or one that is gone. */
export function NewsModal({ id }: { id?: string }) {
  const close = useCloseDialog()
  const news = RELEASE_NOTES.find((note) => note.id === id) ?? RELEASE_NOTES[0]
  const isShown = news !== undefined
  useEffect(() => {
    if (isShown) void markNewsSeen()
  }, [isShown])
  if (!news) return null
  return (
    <Modal
      title="Novidades no Bramblo"
      footer={
        <button type="button" className="btn" onClick={close}>
          Bora!
        </button>
      }
    >
      <ReleaseNoteView news={news} />
    </Modal>
  )
}
