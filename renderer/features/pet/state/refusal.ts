import { errorText, isCancelled } from '#core/net/errors.ts'
import { showToast } from '#core/ui/store.ts'

/** For what a game's rules may turn down: it is told, but not as an error. */
export function tellRefusal(error: unknown): void {
  if (!isCancelled(error)) showToast(errorText(error))
}
