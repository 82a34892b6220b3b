/** Electron's own program: where it is, what it lacks, and how it gets here. */
import { downloadArtifact, type Progress } from '@electron/get'
import { spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

const folder = resolve(import.meta.dirname, '../node_modules/electron')
const read = (file: string) => readFileSync(join(folder, file), 'utf8')

export function installedElectron(): string | null {
  if (!existsSync(join(folder, 'path.txt'))) return null
  const program = join(folder, 'dist', read('path.txt'))
  return existsSync(program) ? program : null
}

/** The libraries of the system that a program needs and doesn't find. */
export function missingLibraries(program: string): string[] {
  if (process.platform !== 'linux') return []
  const { stdout } = spawnSync('ldd', [program], { encoding: 'utf8' })
  return [...(stdout ?? '').matchAll(/(\S+) => not found/g)].map(([, name]) => name!)
}

/** Gives up on work that shows no sign of life for a while, however long all of it takes. */
export async function whileAlive<T>(
  silenceMs: number,
  work: (signal: AbortSignal, alive: () => void) => Promise<T>,
): Promise<T> {
  const silence = new AbortController()
  const giveUp = () => silence.abort(new Error(`nada mais chegou em ${silenceMs / 1000} segundos`))
  let timer = setTimeout(giveUp, silenceMs)
  const alive = () => {
    clearTimeout(timer)
    timer = setTimeout(giveUp, silenceMs)
  }
  try {
    return await work(silence.signal, alive)
  } finally {
    clearTimeout(timer)
  }
}

const megabytes = (bytes: number) => Math.floor(bytes / 1_000_000)

/** One line that counts on a terminal; elsewhere one for every tenth megabyte. */
function showProgress(): (arrived: number, total: number | null) => void {
  const { isTTY } = process.stdout
  let shown = -1
  return (arrived, total) => {
    const now = Math.floor(megabytes(arrived) / (isTTY ? 1 : 10))
    if (now === shown) return
    shown = now
    const text = `Baixando o Electron: ${megabytes(arrived)}${total ? ` de ${megabytes(total)}` : ''} MB`
    process.stdout.write(isTTY ? `\r${text}` : `${text}\n`)
  }
}

/** Throws when it can't be had; the next start tries again. */
export async function downloadElectron(): Promise<void> {
  const { platform, arch } = process
  console.log('Baixando o Electron…')
  const progress = showProgress()
  try {
    await whileAlive(60_000, (signal, alive) =>
      downloadArtifact({
        version: JSON.parse(read('package.json')).version,
        checksums: JSON.parse(read('checksums.json')),
        artifactName: 'electron',
        platform,
        arch,
        cacheRoot: process.env.electron_config_cache,
        downloadOptions: {
          signal,
          quiet: true,
          getProgressCallback: async ({ transferred, total }: Progress) => {
            alive()
            progress(transferred, total)
          },
        },
      }),
    )
  } finally {
    if (process.stdout.isTTY) console.log()
  }
  // Its own installer finds the file in the cache, and unpacks it.
  const env = { ...process.env, ELECTRON_INSTALL_PLATFORM: platform, ELECTRON_INSTALL_ARCH: arch }
  const unpacking = spawn(process.execPath, [join(folder, 'install.js')], { env, stdio: 'inherit' })
  await once(unpacking, 'exit')
  if (!installedElectron()) throw new Error('o arquivo baixado não pôde ser aberto')
}
