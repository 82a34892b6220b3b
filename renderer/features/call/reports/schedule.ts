import { useCall } from '#core/call/store.ts'

const FIRST_MS = 45_000
const EVERY_MS = 3_600_000
const AFTER_SHARE_MS = 8000

export async function uploadDiagLogs(force = false): Promise<void> {
  await (await import('./upload.ts')).uploadDiagLogs(force)
}

let scheduled = false

/** Uploads the log from now on by itself; only the first call counts. */
export function scheduleDiagUpload(): void {
  if (scheduled) return
  scheduled = true
  const upload = () => void uploadDiagLogs()
  setTimeout(upload, FIRST_MS)
  setInterval(upload, EVERY_MS)
  useCall.subscribe(({ screenOn }, previous) => {
    if (previous.screenOn && !screenOn) setTimeout(upload, AFTER_SHARE_MS)
  })
}
