import { showToast } from '../store.ts'

/** Copies a text and says so once it is on the clipboard. */
export async function copyText(text: string, done: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text)
    showToast(done, 'success')
  } catch {
    showToast('Não foi possível copiar', 'error')
  }
}
