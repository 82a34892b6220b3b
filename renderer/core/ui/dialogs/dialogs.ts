import type { ComponentType } from 'react'
import { ConfirmModal } from './confirm-modal.tsx'
import type { DialogKind, DialogProps } from './dialog-props.ts'
import { ExternalLinkDialog } from './external-link-dialog.tsx'
import { lazily } from '../loading/lazily.ts'

const dialogs = new Map<string, unknown>([
  ['confirm', ConfirmModal],
  ['linkWarning', ExternalLinkDialog],
])

/** Draws the requests of a kind. */
export function registerDialog<K extends DialogKind>(
  kind: K,
  component: ComponentType<DialogProps[K]>,
): void {
  dialogs.set(kind, component)
}

/** The same for a dialog that is loaded when it is first opened: `() => import('./poll.tsx').then(m => m.PollCreator)`. */
export function registerLazyDialog<K extends DialogKind>(
  kind: K,
  load: () => Promise<ComponentType<DialogProps[K]>>,
): void {
  registerDialog(kind, lazily(load))
}

export const dialogOf = (kind: string): ComponentType<object> | undefined =>
  dialogs.get(kind) as ComponentType<object> | undefined
