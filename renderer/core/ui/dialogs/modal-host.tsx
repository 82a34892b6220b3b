import { createElement } from 'react'
import { createPortal } from 'react-dom'
import { dialogOf } from './dialogs.ts'
import { ErrorBoundary } from '../loading/error-boundary.tsx'
import { layerRoot } from '../layers/layer-root.ts'
import { Waiting } from '../loading/loaded.tsx'
import { UntilLoaded } from '../loading/until-loaded.tsx'
import { DialogEntry } from './dialog-entry.ts'
import { Modal } from './modal.tsx'
import { type ModalEntry, useUi } from '../store.ts'

/** Draws every dialog of the stack, the top one last. */
export function ModalHost() {
  const modals = useUi((ui) => ui.modals)
  return createPortal(
    modals.map((request) => (
      <DialogEntry key={request.entry} value={request.entry}>
        <ErrorBoundary
          label="janela"
          frame={(failure) => (
            <Modal size="sm" title="">
              {failure}
            </Modal>
          )}
        >
          <UntilLoaded fallback={<DialogLoading />}>
            <ModalRouter {...request} />
          </UntilLoaded>
        </ErrorBoundary>
      </DialogEntry>
    )),
    layerRoot(),
  )
}

/** A kind that nobody draws yields nothing. */
function ModalRouter({ kind, entry: _entry, ...props }: ModalEntry) {
  const dialog = dialogOf(kind)
  return dialog && createElement(dialog, props)
}

function DialogLoading() {
  return (
    // Whoever knows the dialog presses already where its buttons will be: that must not close it.
    <Modal size="sm" className="modal-loading" label="Carregando" closesOutside={false}>
      <Waiting />
    </Modal>
  )
}
