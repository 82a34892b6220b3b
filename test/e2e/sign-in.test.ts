import { afterAll, expect, test } from 'vitest'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

test('somebody signs in, finds the channels and signs out', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server })
  try {
    await page.getByLabel('Nome de usuário').fill('Ana')
    await page.getByLabel('Senha').fill('errada')
    await page.getByRole('button', { name: 'Entrar' }).click()
    await page.getByText('Usuário ou senha incorretos').waitFor()

    await page.getByLabel('Senha').fill('bramblo')
    await page.keyboard.press('Enter')
    await page.getByRole('navigation', { name: 'Servidores' }).getByLabel('Turma').click()
    const channels = page.getByRole('navigation', { name: 'Canais' })
    await channels.getByRole('button', { name: 'jogos' }).click()
    await expect.poll(() => channels.locator('[aria-current=page]').textContent()).toBe('jogos')

    await page.keyboard.press('Control+,')
    await page.getByRole('dialog').getByRole('button', { name: 'Sair' }).click()
    await page.getByLabel('Nome de usuário').waitFor()
    await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  } finally {
    await close()
    await server.close()
  }
})
