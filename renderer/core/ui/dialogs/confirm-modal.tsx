import { useId } from 'react'
import { BusyButton } from '../controls/controls.tsx'
import type { ConfirmProps } from './dialog-props.ts'
import { Modal, useCloseDialog } from './modal.tsx'
import { useSubmit } from '../controls/use-submit.ts'

/** Asks before an action, runs it and shows its failure in place. */
export function ConfirmModal({ title, body, confirmLabel, danger, onConfirm }: ConfirmProps) {
  const close = useCloseDialog()
  const { submit, error } = useSubmit()
  const question = useId()
  const confirm = async () => {
    if (await submit(onConfirm)) close()
  }
  return (
    <Modal
      size="sm"
      title={title}
      describedBy={question}
      footer={
        <>
          <button type="button" className="btn ghost" onClick={close}>
            Cancelar
          </button>
          <BusyButton className={danger ? 'btn danger' : 'btn'} onClick={confirm}>
            {confirmLabel}
          </BusyButton>
        </>
      }
    >
      <p id={question}>{body}</p>
      {error && (
        <p className="error" role="alert">
          {error}
        </p>
      )}
    </Modal>
  )
}
