import { session } from 'electron'
import { sendToRenderer } from './host.ts'

/** Tells the page what became of a file: the user may have cancelled the system's question, or the disk be full. */
export function reportDownloads(): void {
  session.defaultSession.on('will-download', (_event, item) => {
    item.once('done', (_done, state) => sendToRenderer('download:done', item.getURL(), state))
  })
}
