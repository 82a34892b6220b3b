import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { playAs } from '../../dev-server/house/players.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { channelNamed } from '../../dev-server/test-client.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

const open = async (page: Page, list: string, name: string) =>
  page.getByRole('navigation', { name: list }).getByText(name, { exact: true }).first().click()

test('who writes a message writes on, and sends it, whatever they have clicked or moved meanwhile', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana' })
  const { keyboard } = page
  const box = page.locator('.composer textarea')
  const said = page.locator('.message-text')
  const servers = page.getByRole('navigation', { name: 'Servidores' })
  const turma = servers.getByLabel('Turma')
  const remove = (channel: string) =>
    playAs(server.app, server.userId('ana'), 'DELETE', `/channels/${channelNamed(server, channel).id}`)
  const meanwhile: Record<string, () => Promise<unknown>> = {
    nada: async () => {},
    mensagem: () => said.last().click(),
    microfone: () =>
      page
        .getByRole('button', { name: /microfone$/ })
        .first()
        .click(),
    emoji: async () => {
      await page.getByRole('button', { name: 'Emoji', exact: true }).click()
      await page.getByPlaceholder('Buscar emoji').waitFor()
      await keyboard.press('Escape')
    },
    menu: async () => {
      await turma.click({ button: 'right' })
      await page.getByRole('menu').waitFor()
      await keyboard.press('Escape')
    },
    ordem: async () => {
      await turma.dragTo(servers.getByLabel('Clube do Livro'))
      await expect
        .poll(() => servers.locator('[draggable=true]').first().getAttribute('aria-label'))
        .toBe('Praianos')
    },
  }
  try {
    await turma.click()
    await said.last().waitFor()
    for (const [what, happens] of Object.entries(meanwhile)) {
      await keyboard.type('Meia')
      await happens()
      await keyboard.type(` frase, ${what}`)
      await said.last().click()
      await keyboard.press('Enter')
      await said.getByText(`Meia frase, ${what}`, { exact: true }).waitFor()
    }

    await said.getByText('menu').dblclick({ position: { x: 8, y: 8 } })
    for (const key of ['Control+c', 'a', 'Control+v']) await keyboard.press(key)
    expect(await box.inputValue()).toMatch(/^aMeia ?$/)

    // Another channel comes under a dialog.
    await open(page, 'Canais', 'jogos')
    await keyboard.press('Control+,')
    await page.getByRole('dialog').waitFor()
    remove('jogos')
    await page.getByPlaceholder('Conversar em #geral').waitFor()
    await keyboard.press('Escape')
    await keyboard.type('b')
    expect(await box.inputValue()).toMatch(/^aMeia ?b$/)

    // The rest of a sentence belongs nowhere else.
    await open(page, 'Canais', 'receitas')
    await keyboard.type('Meia')
    remove('receitas')
    await page.getByPlaceholder('Conversar em #geral').waitFor()
    await keyboard.type(' frase')
    await said.last().click()
    await keyboard.type('c')
    expect(await box.inputValue()).toMatch(/^aMeia ?bc$/)
  } finally {
    await close()
    await server.close()
  }
})

test('beside a conversation, a game has the keys from its opening and from every click into it', async () => {
  const server = await startServer({ media: await startMediaServer() })
  const { page, close } = await startClient({ server, user: 'ana' })
  const { keyboard } = page
  const box = page.locator('.composer textarea')
  const [ana, bruno] = [server.userId('ana'), server.userId('bruno')]
  const { clock, data } = server.app
  try {
    await open(page, 'Conversas', 'Bruno')
    await page.getByRole('button', { name: 'Iniciar chamada de voz' }).first().click()
    await expect.poll(() => data.voice.has(ana)).toBe(true)
    const call = data.voice.get(ana)!
    data.voice.set(bruno, { ...call, userId: bruno })
    server.app.random = () => 0.99
    await box.click()
    await page.getByRole('button', { name: 'Atividades' }).first().click()
    await page.getByRole('dialog').getByText('Bramblo Letras').first().click()
    await page.getByText('Regras da sala').waitFor()
    const play = (move: string, body?: object) =>
      playAs(server.app, bruno, 'POST', `/word/${call.channelId}/${move}`, body)
    play('open')
    clock.hold()
    await page.getByRole('button', { name: 'Começar' }).click()
    const secret = page.getByLabel('Palavra secreta')
    await secret.waitFor()
    await keyboard.type('termo')
    expect(await secret.inputValue()).toBe('termo')
    await keyboard.press('Enter')
    await page.getByText('Sua palavra').waitFor()

    // The next turn begins by itself.
    await box.click()
    await keyboard.type('Meia')
    play('guess', { w: 'termo' })
    const keys = page.getByRole('group', { name: 'Teclado' })
    await expect
      .poll(async () => {
        clock.advance(1000)
        play('pick', { w: 'carro' })
        return keys.count()
      })
      .toBe(1)
    await keyboard.type(' frase')
    expect(await box.inputValue()).toBe('Meia frase')
    await keys.getByText('Q', { exact: true }).click()
    await keyboard.type('as')
    await page.getByRole('button', { name: 'Silenciar' }).first().click()
    await keyboard.type('d')
    await expect.poll(() => page.locator('.letter-row').first().textContent()).toBe('QASD')
    expect(await box.inputValue()).toBe('Meia frase')
    await box.click()
    await keyboard.type('!')
    expect(await box.inputValue()).toBe('Meia frase!')
  } finally {
    await close()
    await server.close()
  }
})
