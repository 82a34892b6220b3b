import { parseUrl } from '#shared/links.ts'
import { Modal, useCloseDialog } from './modal.tsx'

/** Stands between a link in a message and the system's browser. */
export function ExternalLinkDialog({ url }: { url: string }) {
  const close = useCloseDialog()
  const open = () => {
    // A refused address is not opened, and nothing is to be said about it.
    talvio.openExternal(url).catch(() => {})
    close()
  }
  return (
    <Modal
      size="sm"
      title="Sair do Bramblo"
      footer={
        <>
          <button type="button" className="btn ghost" onClick={close}>
            Voltar
          </button>
          <button type="button" className="btn" onClick={open}>
            Abrir no navegador
          </button>
        </>
      }
    >
      <p>
        Este link leva para <b>{parseUrl(url)?.host || url}</b>. Tem certeza de que deseja abri-lo?
      </p>
      <p className="external-link muted small">{url}</p>
    </Modal>
  )
}
