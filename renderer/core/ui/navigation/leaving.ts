import { openModal } from '../store.ts'

type Check = (signsOut: boolean) => boolean
const checks = new Set<Check>()

/** For features that hold what a restart or signing out would lose, such as a recording. */
export function onLeaving(hasUnsaved: Check): void {
  checks.add(hasUnsaved)
}

/** Runs an action that ends the page or the session; asks first when something is still on its way. */
export async function leave(
  confirmLabel: string,
  action: () => unknown,
  { signsOut = false } = {},
): Promise<void> {
  if ([...checks].some((hasUnsaved) => hasUnsaved(signsOut))) {
    openModal({
      kind: 'confirm',
      title: 'Ainda há mensagens não enviadas',
      body: 'O que ainda não foi enviado será perdido. Continuar mesmo assim?',
      confirmLabel,
      danger: true,
      onConfirm: action,
    })
  } else {
    await action()
  }
}
