import { execFile } from 'node:child_process'

/** What a program prints, without any window; null when it fails or takes too long. */
export const run = (
  program: string,
  args: string[],
  limits: { timeout: number; maxBuffer: number },
): Promise<string | null> =>
  new Promise((ok) => {
    execFile(program, args, { ...limits, windowsHide: true }, (error, stdout) => ok(error ? null : stdout))
  })
