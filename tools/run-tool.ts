import { spawnSync } from 'node:child_process'
import { resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')

/** Runs an installed package's program, named by its file in node_modules; true when it ends well. */
export function runTool(file: string, args: string[], env: Record<string, string> = {}): boolean {
  // Not from .bin: on Windows that has batch files, whose interpreter breaks names and arguments at each space.
  const { status } = spawnSync(process.execPath, [resolve(root, 'node_modules', file), ...args], {
    cwd: root,
    env: { ...process.env, ...env },
    stdio: 'inherit',
  })
  return status === 0
}
