import { openModal, useUi } from '#core/ui/store.ts'

/** The last minute as a clip; one at a time. */
export function openClipModal(): void {
  if (!useUi.getState().modals.some(({ kind }) => kind === 'clip')) openModal({ kind: 'clip' })
}
