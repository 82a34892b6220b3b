import { mkdtemp, readdir, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import type { TalvioBridge } from '#shared/host/bridge.ts'
import { Download } from '../../dev-server/core/routes.ts'
import { normalizeBuildOptions } from '../../procedural-animals/core/quality.ts'
import { layOut } from '../../tools/lay-out.ts'
import { startClient, startServer } from './client.ts'

declare const talvio: TalvioBridge

/** What the packager makes of the program, but for its archive. Outside of this folder no other package helps out. */
async function install(): Promise<string> {
  const folder = await mkdtemp(join(tmpdir(), 'bramblo-installed-'))
  onTestFinished(() => rm(folder, { recursive: true, maxRetries: 5 }))
  await layOut(join(folder, 'resources/app'))
  await writeFile(join(folder, 'Uninstall Bramblo.exe'), '')
  await writeFile(join(folder, 'resources/app-update.yml'), 'updaterCacheDirName: bramblo-updater\n')
  return folder
}

test('the program as it is shipped signs in, loads what it needs later, and refuses a damaged update', async () => {
  const installed = await install()
  const found = await readdir(join(installed, 'resources/app'), { recursive: true })
  const files = found.map((file) => file.replaceAll('\\', '/'))
  expect(files.filter((file) => file.endsWith('.map'))).toEqual([])
  expect(files.filter((file) => /\.\w+$/.test(file) && !/^node_modules|assets/.test(file)).sort()).toEqual([
    'dist/main/index.cjs',
    'dist/preload/index.cjs',
    'dist/preload/music-player.cjs',
    'dist/renderer/index.html',
    'dist/renderer/licenses.md',
    'package.json',
    'resources/icon.ico',
    'resources/icon.png',
  ])

  const server = await startServer()
  const feed = 'version: 9.9.9\nfiles:\n  - { url: Bramblo-9.9.9.exe, sha512: AAAA }'
  server.app.routes.open('GET', '/updates/:file', ({ params }) => {
    const text = params.file === 'latest.yml' ? feed : 'damaged'
    return new Download({ type: '', bytes: Buffer.from(text) })
  })
  const { page, evaluate, close } = await startClient({ server, installed, env: { LOCALAPPDATA: installed } })
  onTestFinished(async () => {
    await close()
    await server.close()
  })
  expect(await page.evaluate(() => talvio.info())).toMatchObject({ packaged: true })
  await page.getByLabel('Nome de usuário').fill('ana')
  await page.getByLabel('Senha').fill('bramblo')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Personalizar' }).press('Enter')
  await page.getByRole('tab', { name: 'Apostar' }).press('Enter')
  await page.getByRole('button', { name: /^Jogar Mines/ }).press('Enter')
  await page.getByRole('button', { name: 'Casa 25' }).waitFor()

  const worker = files.find((file) => /build\.worker-.*\.js$/.test(file))!
  const task = { species: 'cheetah', task: 'mesh', job: 0, opts: normalizeBuildOptions({ quality: 'crowd' }) }
  const reply = await page.evaluate(
    ([path, task]) =>
      new Promise((answered, failed) => {
        const worker = new Worker(path, { type: 'module' })
        worker.onmessage = ({ data }) => answered(data.type)
        worker.onerror = ({ message }) => failed(new Error(message))
        worker.postMessage(task)
      }),
    [worker.replace(/.*renderer/, ''), task] as const,
  )
  expect(reply).toBe('mesh')

  // This server isn't the one that the program came with.
  expect(await page.evaluate(() => talvio.updates.check())).toMatchObject({ state: 'disabled' })
  await evaluate(({ dialog }) => void (dialog.response = 1))
  await page.evaluate(() => talvio.updates.check())
  await expect
    .poll(() => page.evaluate(() => talvio.updates.status()))
    .toEqual({ state: 'error', message: expect.stringMatching(/^sha512 checksum mismatch/) })
})
