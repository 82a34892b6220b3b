import type { Locator, Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { idAt } from '../../dev-server/core/ids.ts'
import { demoToken } from '../../dev-server/index.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

const rows = (page: Page) => page.locator('.message')
const said = (page: Page, text: string) => page.locator('.message').getByText(text, { exact: true })
const texts = (page: Page) => page.locator('.message-text').allTextContents()
const write = async (page: Page, text: string) => {
  await page.locator('.composer textarea').fill(text)
  await page.keyboard.press('Enter')
}

test('two people talk, lose the server and lose no word', async () => {
  const server = await startServer()
  const [ana, bruno] = await Promise.all([
    startClient({ server, user: 'ana' }),
    startClient({ server, user: 'bruno' }),
  ])
  try {
    for (const { page } of [ana, bruno]) {
      await page.getByRole('navigation', { name: 'Servidores' }).getByLabel('Turma').click()
      await rows(page).last().waitFor()
    }
    const hostile = '<img src=x onerror=alert(1)> ||segredo|| https://example.com/'
    await write(bruno.page, hostile)
    const received = rows(ana.page).filter({ hasText: '<img src=x onerror=alert(1)>' })
    // The link's preview follows the message, and would move the row away from under the pointer.
    await received.getByText('Uma página de exemplo').waitFor()
    expect(await received.locator('img[src=x]').count()).toBe(0)

    await received.hover()
    await received.getByTitle('Responder').click()
    await write(ana.page, 'Que segredo?')
    const answer = rows(bruno.page).filter({ hasText: 'Que segredo?' })
    expect(await answer.locator('.reply-quote').textContent()).toContain('[spoiler]')
    await answer.hover()
    await answer.getByTitle('Adicionar reação').click()
    await bruno.page.getByPlaceholder('Buscar emoji').fill('silencio')
    await bruno.page.keyboard.press('Enter')
    await rows(ana.page).last().getByRole('button', { name: '🤫 1 reação' }).waitFor()

    await server.stop()
    await ana.page.getByText('Sem conexão').waitFor()
    await write(ana.page, 'Sem servidor')
    await write(ana.page, 'E mais uma')
    await ana.page.getByText('Aguardando a conexão').nth(1).waitFor()
    const field = ana.page.locator('.composer textarea')
    await field.fill('Pela metade')
    // Until then a click would still reach the old page.
    const loadedAgain = ana.page.waitForEvent('load')
    await ana.evaluate(({ BrowserWindow }) => {
      BrowserWindow.getAllWindows()[0]!.webContents.emit('render-process-gone', {}, { reason: 'crashed' })
    })
    await loadedAgain
    await server.start()
    await ana.page.getByRole('navigation', { name: 'Servidores' }).getByLabel('Turma').click()
    for (const text of ['Sem servidor', 'E mais uma']) {
      const unsent = ana.page.locator('.pending').filter({ hasText: text })
      await unsent.getByRole('button', { name: 'Tentar novamente' }).click()
      await said(bruno.page, text).waitFor()
    }
    await expect.poll(() => field.inputValue()).toBe('Pela metade')
    for (const channel of ['jogos', 'geral'])
      await ana.page.getByRole('navigation', { name: 'Canais' }).getByText(channel, { exact: true }).click()
    await ana.page.keyboard.type(' e inteira')
    expect(await field.inputValue()).toBe('Pela metade e inteira')
    await write(bruno.page, 'Tudo chegou')
    await said(ana.page, 'Tudo chegou').waitFor()

    await expect.poll(() => ana.page.locator('.pending').count()).toBe(0)
    const ending = ['Que segredo?', 'Sem servidor', 'E mais uma', 'Tudo chegou']
    expect((await texts(ana.page)).slice(-4)).toEqual(ending)
    expect((await texts(bruno.page)).slice(-4)).toEqual(ending)
  } finally {
    await Promise.all([ana.close(), bruno.close()])
    await server.close()
  }
})

test('whoever reads old messages keeps their place', async () => {
  const server = await startServer()
  const channel = [...server.data.channels.values()].find(({ name }) => name === 'geral')!
  // Rows far lower than the list guesses, all by one author: the top one loses its header to the older page.
  const sample = channel.messages.find(({ type }) => type === 'default')!
  const start = Date.parse(sample.createdAt)
  channel.messages = Array.from({ length: 160 }, (_, at) => ({
    ...sample,
    id: idAt(start + at, 0),
    content: `Linha ${at}`,
  }))
  const { page, close } = await startClient({ server, user: 'ana' })
  try {
    const turma = page.getByRole('navigation', { name: 'Servidores' }).getByLabel('Turma')
    // A hand that isn't quite still clicks as well.
    await turma.dragTo(turma, { sourcePosition: { x: 20, y: 20 }, targetPosition: { x: 25, y: 20 } })
    await rows(page).last().waitFor()
    const list = page.locator('.message-list')
    /** Where a row's text stands once the sizes, which are told once a frame, have stopped changing. */
    const place = (text: Locator) =>
      text.evaluate(async (element) => {
        for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame)
        return Math.round(element.getBoundingClientRect().top)
      })
    let read = said(page, 'Linha 159')
    let then = await place(read)
    // The browser scrolls by whole pixels.
    const expectInPlace = async () => expect(Math.abs((await place(read)) - then)).toBeLessThanOrEqual(2)
    // Near the beginning of the page the one before it is asked for.
    for (const scrollTop of [290, 0]) {
      const before = await rows(page).count()
      const older = server.hold('GET', '/channels/:id/messages')
      await list.evaluate((element, top) => void (element.scrollTop = top), scrollTop)
      await older.arrived
      read = said(page, (await texts(page))[12]!)
      then = await place(read)
      older.release()
      await expect.poll(() => rows(page).count()).toBeGreaterThan(before)
      await expectInPlace()
    }

    const response = await fetch(`${server.url}/api/v1/channels/${channel.id}/messages`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization: `Bearer ${demoToken('bruno')}` },
      body: JSON.stringify({ content: 'Chegou lá embaixo' }),
    })
    expect(response.ok).toBe(true)
    await said(page, 'Chegou lá embaixo').waitFor({ state: 'attached' })
    await expectInPlace()

    await page.getByText('Ir para as mensagens recentes').click()
    await expect
      .poll(() => list.evaluate((e) => e.scrollHeight - e.scrollTop - e.clientHeight))
      .toBeLessThan(2)
  } finally {
    await close()
    await server.close()
  }
})

test('the keyboard keeps its place where a message is deleted, and inside a dialog', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana' })
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key)
  }
  const focus = (name: string) =>
    expect
      .poll(() =>
        page.evaluate(() => {
          const { activeElement: active, body } = document
          // With the focus nowhere, the body's text would hold every name.
          return active === body ? '' : (active!.ariaLabel ?? active!.textContent)
        }),
      )
      .toContain(name)
  try {
    await page.getByRole('navigation', { name: 'Servidores' }).getByLabel('Turma').press('Enter')
    await focus('Conversar em #geral')
    await page.getByRole('button', { name: 'Emoji', exact: true }).click()
    await page.getByPlaceholder('Buscar emoji').waitFor()
    await press('Escape')
    await focus('Conversar em #geral')
    for (const text of ['Primeira', 'Segunda', 'Terceira']) await write(page, text)
    await said(page, 'Terceira').waitFor()
    await expect.poll(() => page.locator('.pending').count()).toBe(0)
    await press('Shift+Tab', 'Shift+Tab', 'ArrowUp')
    await focus('Ana Segunda')
    await press('Shift+F10', 'ArrowUp')
    await focus('Excluir mensagem')
    await press('Enter')
    await focus('Cancelar')
    await press('Tab', 'Enter')
    await focus('Terceira')
    await expect.poll(() => said(page, 'Segunda').count()).toBe(0)

    await press('Control+,')
    await page.getByRole('tab', { name: 'Aparência' }).press('Enter')
    for (let times = 0; times < 12; times++) {
      await press('Tab')
      expect(await page.evaluate(() => document.activeElement!.closest('#root'))).toBeNull()
    }
    await press('Escape')

    // A long page of mere text.
    await write(page, '/ajuda')
    await focus('Digite /')
    await press('PageDown')
    await expect.poll(() => page.evaluate(() => document.activeElement!.scrollTop)).toBeGreaterThan(100)
  } finally {
    await close()
    await server.close()
  }
})
