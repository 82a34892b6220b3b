import { spawnSync } from 'node:child_process'
import { resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')

/** Runs a program of an installed package; true when it ends well. */
export function runTool(name: string, args: string[], env: Record<string, string> = {}): boolean {
  const file = resolve(root, 'node_modules/.bin', name)
  const options = { cwd: root, env: { ...process.env, ...env }, stdio: 'inherit' } as const
  // On Windows it is a batch file, and the command interpreter ends an unquoted name at its first space.
  const { status } =
    process.platform === 'win32'
      ? spawnSync([`"${file}"`, ...args].join(' '), { ...options, shell: true })
      : spawnSync(file, args, options)
  return status === 0
}
