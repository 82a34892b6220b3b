/**
 * node tools/setup.mjs start|test …: installs what is missing and hands over to the command's own file.
 * It runs in a fresh clone, so it may use nothing but Node.
 */
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

// Electron's installer and the build's tools load modules in a way that older ones don't know.
if (!process.features.require_module) {
  const least = 'Node 20.19, 22.12 ou mais novo'
  console.error(`O Bramblo precisa de ${least}; este é o ${process.versions.node}.`)
  process.exit(1)
}

const root = resolve(import.meta.dirname, '..')
const [command, ...args] = process.argv.slice(2)

function run(program, programArgs, options = {}) {
  return spawnSync(program, programArgs, { cwd: root, stdio: 'inherit', ...options })
}

/** Runs something long without its chatter, which is shown only when it fails. */
function install(what, [program, ...programArgs]) {
  console.log(`${what}…`)
  const { status, error, stdout } = run(program, programArgs, { stdio: ['inherit', 'pipe', 'inherit'] })
  if (status === 0) return
  console.error(`${stdout ?? ''}\n${error?.message ?? ''}`)
  const help = error ? `Não foi possível iniciar "${program}".` : 'Verifique a conexão e tente de novo.'
  console.error(`Não deu certo: ${what.toLowerCase()}. ${help}`)
  process.exit(1)
}

/** npm keeps a copy of the lock file's list beside the packages that it installed. */
function packagesInstalled() {
  const read = (file) => JSON.parse(readFileSync(join(root, file), 'utf8')).packages
  try {
    const installed = read('node_modules/.package-lock.json')
    return Object.entries(read('package-lock.json')).every(
      ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
    )
  } catch {
    return false
  }
}

const EMOJI_FONT = 'fonts-noto-color-emoji'

/** Without one, boxes stand in place of the emojis. The program runs all the same, so nobody is asked for a password. */
function installEmojis() {
  const { stdout } = spawnSync('fc-list', [':color=true:charset=1f600'])
  if (!stdout || stdout.length || !existsSync('/usr/bin/apt-get')) return
  console.log('Instalando os emojis…')
  const add = `apt-get install -y --no-install-recommends ${EMOJI_FONT}`
  const asRoot = process.getuid() === 0 ? [] : ['sudo', '-n']
  const [program, ...rest] = [...asRoot, 'sh', '-c', `${add} || { apt-get update; ${add}; }`]
  if (run(program, rest, { stdio: 'ignore' }).status)
    console.error(`Não deu certo: os emojis aparecem com o pacote ${EMOJI_FONT}.`)
}

if (!packagesInstalled()) {
  const fresh = !existsSync(join(root, 'node_modules'))
  // On Windows npm is a batch file, which only the command interpreter starts.
  const npm = process.platform === 'win32' ? ['cmd.exe', '/d', '/c', 'npm'] : ['npm']
  install('Instalando os pacotes', [
    ...npm,
    ...(fresh ? ['ci'] : ['install', '--no-save']),
    '--loglevel=error',
  ])
}
if (command === 'start' && process.platform === 'linux') installEmojis()

const child = spawn(process.execPath, ['--import', 'tsx', `tools/${command}.ts`, ...args], {
  cwd: root,
  stdio: 'inherit',
})
// Ctrl+C reaches the command by itself; it ends first.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => child.kill())
child.on('exit', (code) => process.exit(code ?? 1))
