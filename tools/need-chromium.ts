/** Chromium runs the tests, and stands in where Electron can't run. */
import { spawnSync } from 'node:child_process'
import { installedChromium } from '../src/devshell/chromium.ts'

const WAY_OUT = 'Instale o Chromium ou o Google Chrome, ou indique o programa na variável CHROMIUM.'

function stop(reason: string): never {
  console.error(`${reason} ${WAY_OUT}`)
  process.exit(1)
}

/** What was printed is shown only when it fails. */
function apt(what: string, ...args: string[]): void {
  console.log(`${what}…`)
  const root = process.getuid!() === 0 ? [] : ['sudo']
  const [program, ...rest] = [...root, 'env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get', ...args]
  const { status, error, stdout } = spawnSync(program!, rest, { stdio: ['inherit', 'pipe', 'inherit'] })
  if (status === 0) return
  console.error(String(stdout ?? ''))
  stop(
    error
      ? `Não foi possível iniciar "${program}".`
      : `Não deu certo: ${what.toLowerCase()}. Se foi a conexão, tente de novo.`,
  )
}

/** Whatever Chromium or Chrome is there will do; Debian's is installed where there is none. */
export function needChromium(): void {
  if (installedChromium()) return
  if (process.platform !== 'linux' || spawnSync('apt-get', ['--version']).error) stop('Falta o Chromium.')
  apt('Procurando o Chromium', 'update')
  // Debian's relatives may have neither, or only the first.
  const known = ['chromium', 'chromium-sandbox', 'fonts-noto-color-emoji'].filter(
    (name) => spawnSync('apt-cache', ['show', name]).status === 0,
  )
  if (!known.includes('chromium')) stop('Falta o Chromium, e este sistema não tem o pacote dele.')
  apt('Instalando o Chromium', 'install', '-y', '--no-install-recommends', ...known)
}
