import type { Locator } from 'playwright-core'
import { afterAll, expect, onTestFinished, test } from 'vitest'
import { fightOf } from '../../dev-server/battles/fights.ts'
import { TIMES } from '../../dev-server/battles/numbers.ts'
import { habitsFrom } from '../../dev-server/core/habits.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { holdTime } from './time.ts'

afterAll(stopPages)

test('the whole program lives with a server of other habits', async () => {
  const server = await startServer({ media: await startMediaServer(), habits: habitsFrom('all') })
  const { app } = server
  // The middle of all luck: every blow lands.
  app.random = () => 0.5
  const { page, close } = await startClient({ server, user: 'ana' })
  onTestFinished(async () => {
    await close()
    await server.close()
  })
  const problems: string[] = []
  page.on('pageerror', (error) => problems.push(String(error)))
  page.on('console', (message) => {
    const { url } = message.location()
    // Only a browser's window asks for it.
    if (message.type() === 'error' && !url.endsWith('/favicon.ico')) problems.push(`${message.text()} ${url}`)
  })
  await page.evaluate(() => void (localStorage['kiv.gfx'] = 'baixo'))
  const time = await holdTime(server, page)
  const button = (name: string | RegExp, place: Locator = page.locator('body')) =>
    place.getByRole('button', { name })
  const panel = page.locator('.pet-panel')

  // Chat, and the whiteboard of a call.
  await page.getByRole('navigation', { name: 'Servidores' }).getByLabel('Turma').click()
  await page.locator('.composer textarea').fill('Cheguei')
  await page.keyboard.press('Enter')
  await page.locator('.message').getByText('Cheguei', { exact: true }).waitFor()
  await page.getByText('Varanda', { exact: true }).first().click()
  await page.getByText('Voz conectada').waitFor()
  await page.getByText('Varanda', { exact: true }).first().click()
  await button('Atividades').first().click()
  await page.getByRole('dialog').getByText('Quadro').first().click()
  await page.locator('.board-canvas').first().waitFor()
  await button('Sair da chamada').first().click()
  await page.getByText('Voz conectada').waitFor({ state: 'detached' })

  // The pet trains, and the roulette is open.
  await page.getByRole('navigation', { name: 'Servidores' }).getByRole('button').first().click()
  await button('Interagir').press('Enter')
  await page.getByRole('tab', { name: 'Batalha' }).press('Enter')
  await button('Treinar').press('Enter')
  await page.getByText('Treino: não vale nada, só para praticar.').waitFor()
  app.clock.advance(TIMES.countdown.training)
  const { battle } = fightOf(app, server.userId('ana'))!
  battle.sides[1].hp = 1
  while (battle.turn === 1) app.clock.advance(TIMES.thinkMs)
  await button('Esforço').click()
  const result = page.getByRole('alertdialog', { name: 'Resultado da batalha' })
  await result.getByRole('button', { name: 'Fechar' }).press('Enter')
  await page.getByLabel('Batalha de mascotes').waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: 'Apostar' }).press('Enter')
  await button(/^Jogar Roleta/).press('Enter')
  await button(/^Roleta Neon/).press('Enter')
  await page.locator('.roulette-wheel canvas').waitFor()
  await button('Voltar').press('Enter')
  await page.getByText('Roleta Europeia').waitFor()
  await page.getByRole('tab', { name: 'Cuidar' }).press('Enter')

  // Its worlds.
  await button('Ir à Feira de Barracas', panel).press('Enter')
  for (const [way, title] of [
    ['Lago e Fazenda', 'Campo'],
    ['Vale dos Lagos', 'Vale dos Lagos'],
    ['Voltar ao campo', 'Campo'],
    ['Sua fazenda', 'Sua fazenda'],
  ] as const) {
    await time.reach(button(way, panel))
    await button(way, panel).first().press('Enter')
    await time.reach(panel.getByRole('heading', { name: title, exact: true }))
    await time.draw()
  }
  expect(problems).toEqual([])
})
