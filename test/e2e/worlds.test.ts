import { afterAll, expect, test } from 'vitest'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { holdTime } from './time.ts'

afterAll(stopPages)

test('a pet walks from world to world, by the ways that their signs show, and leaves nothing behind', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana' })
  const panel = page.locator('.pet-panel')
  const button = (name: string | RegExp) => panel.getByRole('button', { name })
  try {
    await page.evaluate(() => void (localStorage['kiv.gfx'] = 'baixo'))
    const time = await holdTime(server, page)
    await page.getByRole('button', { name: 'Interagir' }).press('Enter')
    await button('Ir à Feira de Barracas').press('Enter')
    for (const [way, title] of [
      ['Lago e Fazenda', 'Campo'],
      ['Vale dos Lagos', 'Vale dos Lagos'],
      ['Voltar ao campo', 'Campo'],
      ['Sua fazenda', 'Sua fazenda'],
      ['Ir à Vila', 'Vila da Colheita'],
      ['Voltar ao campo', 'Campo'],
    ]) {
      await time.reach(button(way))
      await button(way).first().press('Enter')
      await time.reach(panel.getByRole('heading', { name: title, exact: true }))
      await time.draw()
      expect((await time.open()).surfaces).toBeLessThanOrEqual(1)
    }
    await button('Voltar ao cômodo').press('Enter')
    await button('Ir à Feira de Barracas').waitFor()
    await expect.poll(time.open).toEqual({ surfaces: 0, loops: 0 })
  } finally {
    await close()
    await server.close()
  }
})
