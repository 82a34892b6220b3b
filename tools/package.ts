/** npm run package: makes the installer for Windows, with the feed of its updates, in dist/installer. */
import { spawnSync } from 'node:child_process'
import { cp, rm, writeFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import { DEFAULT_API_URL } from '#shared/host/addresses.ts'
import { manifest } from './build.ts'
import { layOut } from './lay-out.ts'

const root = resolve(import.meta.dirname, '..')
const PROGRAM = 'dist/program'
const KOFFI = 'dist/koffi'
const INSTALLER = 'dist/installer'
const CONFIG = 'dist/installer.json'

const config = {
  appId: 'com.bramblo.app',
  directories: { app: PROGRAM, output: INSTALLER },
  // The updater tells by its file's name which version it has downloaded.
  artifactName: '${productName}-${version}.${ext}',
  npmRebuild: false,
  // The program keeps a session: nothing from outside may run inside it.
  electronFuses: {
    runAsNode: false,
    enableNodeOptionsEnvironmentVariable: false,
    enableNodeCliInspectArguments: false,
    onlyLoadAppFromAsar: true,
  },
  win: { target: 'nsis', icon: 'resources/icon.ico' },
  extraFiles: ['THIRD-PARTY-NOTICES.md'],
  extraResources: [
    { from: 'resources/native', to: 'native' },
    { from: 'resources/icon.png', to: 'icon.png' },
  ],
  publish: { provider: 'generic', url: `${DEFAULT_API_URL}/api/v1/updates` },
}

/** Leaves with an error when the command fails. */
function step(what: string, command: string, failure: string): void {
  console.log(`\n${what}…`)
  if (spawnSync(command, { cwd: root, stdio: 'inherit', shell: true }).status === 0) return
  console.error(`\nNão há instalador: ${failure}`)
  process.exit(1)
}

console.log('Montando o programa…')
// One of an earlier run would look like the result of this one.
await rm(resolve(root, INSTALLER), { recursive: true, force: true })
await layOut(resolve(root, PROGRAM))
step(
  'Baixando a parte do koffi para Windows',
  `npm install --prefix ${KOFFI} --os=win32 --cpu=x64 --loglevel=error koffi@${manifest.dependencies.koffi}`,
  'a parte do koffi para Windows não veio. Verifique a conexão e tente de novo.',
)
const binary = 'node_modules/@koromix/koffi-win32-x64'
await cp(resolve(root, KOFFI, binary), resolve(root, PROGRAM, binary), { recursive: true })
await writeFile(resolve(root, CONFIG), JSON.stringify(config))
step(
  'Criando o instalador',
  `npx --yes --loglevel=error electron-builder@26.18.1 --win --x64 --publish never --config ${CONFIG}`,
  'o electron-builder parou no erro acima. Ele precisa baixar do GitHub o Electron e o NSIS.',
)
console.log(`\nO instalador e a lista de atualizações estão em ${INSTALLER}.`)
