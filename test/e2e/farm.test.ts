import { afterAll, expect, test } from 'vitest'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { holdTime } from './time.ts'

afterAll(stopPages)

test('a pet walks to its farm and about there, at the best graphics and the least, and leaves nothing behind', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana' })
  const panel = page.locator('.pet-panel')
  const button = (name: string | RegExp) => panel.getByRole('button', { name })
  try {
    const time = await holdTime(server, page)
    await page.getByRole('button', { name: 'Interagir' }).press('Enter')
    await button('Ir à Feira de Barracas').press('Enter')
    for (const way of ['Lago e Fazenda', 'Sua fazenda']) {
      await time.reach(button(way))
      await button(way).press('Enter')
    }

    for (const next of ['Baixa', null]) {
      const chat = panel.getByLabel('Mensagem para quem está aqui')
      await time.reach(chat)
      // With the focus on a tool, the pet would stay where it is.
      await button(/^Regador/).click()
      const walks = page.waitForRequest('**/world/move')
      await page.keyboard.down('KeyW')
      await time.play(1000)
      await page.keyboard.up('KeyW')
      await walks
      await time.draw()
      expect(await time.open()).toEqual({ surfaces: 1, loops: 2 })
      if (!next) break
      await button(/^Gráficos/).press('Enter')
      await page.getByRole('radio', { name: next }).press('Enter')
      await chat.waitFor({ state: 'detached' })
    }

    // Beside the open panel there is room for the world.
    await button('Abrir o painel').press('Enter')
    await panel.getByRole('group', { name: /^Fazenda de/ }).waitFor()

    await button('Voltar ao cômodo').press('Enter')
    await button('Ir à Feira de Barracas').waitFor()
    await expect.poll(time.open).toEqual({ surfaces: 0, loops: 0 })
  } finally {
    await close()
    await server.close()
  }
})
