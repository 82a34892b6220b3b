import { errorText } from '#core/net/errors.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { showToast } from '#core/ui/store.ts'
import type { Attachment } from '#shared/protocol/records.ts'
import { holdAttachment } from './blob-cache.ts'

/** Hands a file to the system's download. */
export function saveUrl(url: string, name: string): void {
  const link = document.createElement('a')
  link.href = url
  link.download = safeFileName(name)
  link.click()
}

/** The system reads the file after the click. */
const RELEASE_MS = 60_000

export async function downloadAttachment({ id, filename }: Attachment): Promise<void> {
  const { url, release } = holdAttachment(id, false)
  try {
    saveUrl(await url, filename)
  } catch (error) {
    showToast(`Falha ao baixar: ${errorText(error)}`, 'error')
  } finally {
    setTimeout(release, RELEASE_MS)
  }
}
