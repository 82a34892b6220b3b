import { afterAll, expect, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

test('the call floats where the editor put it, until the user leaves', async ({ onTestFinished }) => {
  const server = await startServer({ media: await startMediaServer() })
  const { page, evaluate, close } = await startClient({ server, user: 'ana' })
  onTestFinished(async () => {
    await close()
    await server.close()
  })
  const shown = async () =>
    (await page.evaluate(() => talvio.overlay.state())).filter(({ visible }) => visible)
  const names = async () => (await shown()).map(({ name }) => name)
  // Without a display the program is always in front.
  await page.evaluate(() => localStorage.setItem('kiv.ovl', '{"hideOnApp":false}'))
  await page.reload()
  await page.getByRole('button', { name: 'Turma' }).first().click()
  await page.getByPlaceholder('Conversar em #geral').click()
  await page.getByText('Varanda', { exact: true }).first().click()
  // Who joins a call goes on writing, and the shortcut rests meanwhile.
  await page.getByRole('heading', { name: 'geral' }).click()
  await expect.poll(names).toEqual(['kiv-ovl-voice'])

  const opened = page.context().waitForEvent('page')
  await evaluate(({ BrowserWindow }) =>
    BrowserWindow.getAllWindows()[0]!.webContents.send('shortcut', 'overlayEdit'),
  )
  const editor = await opened
  await expect.poll(names).toEqual(['kiv-ovl-edit'])
  const [{ bounds: monitor }] = await shown()
  await editor.getByText('Duda').click()
  await editor.getByRole('button', { name: 'Centralizar' }).click()
  await editor.keyboard.press('Escape')
  await editor.locator('.ov-ed-inspector').waitFor({ state: 'detached' })
  await editor.getByRole('button', { name: 'Concluir' }).dispatchEvent('click')
  await expect.poll(names).toEqual(['kiv-ovl-voice'])
  const offCentre = async () => {
    const [{ bounds }] = await shown()
    return Math.abs(bounds.x + bounds.width / 2 - monitor.x - monitor.width / 2)
  }
  await expect.poll(offCentre).toBeLessThanOrEqual(1)

  await page.getByRole('button', { name: 'Desconectar' }).first().click()
  await expect.poll(() => page.evaluate(() => talvio.overlay.state())).toEqual([])
})
