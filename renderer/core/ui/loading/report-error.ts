import { errorText, isCancelled } from '../../net/errors.ts'
import { showToast } from '../store.ts'

/** Tells the user that something failed; a request that was called off is no failure. */
export function reportError(error: unknown): void {
  if (!isCancelled(error)) showToast(errorText(error), 'error')
}
