import { afterAll, expect, test } from 'vitest'
import { fightOf } from '../../dev-server/battles/fights.ts'
import { TIMES } from '../../dev-server/battles/numbers.ts'
import { LIFE, STALL } from '../../dev-server/pets/numbers.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { holdTime } from './time.ts'

declare const __kivPetReload: () => Promise<void>

afterAll(stopPages)

test('a new account hatches its egg, names the pet and finds it in a furnished room', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'joaopedro' })
  try {
    await page.locator('.egg-teaser').press('Enter')
    // By key: a click would wait for the egg to stop wobbling.
    for (let taps = 0; taps < LIFE.taps; taps++)
      await page.getByRole('button', { name: `Clicar no ovo (${taps} de ${LIFE.taps})` }).press('Enter')
    await page.getByRole('button', { name: 'Quem é você?' }).press('Enter')
    await page.getByPlaceholder('Nome do mascote').fill('  Zé   Pequeno ')
    await page.keyboard.press('Enter')
    const room = page.locator('.pet-home .pet-scene')
    await room.locator('.pet-actor').waitFor()
    expect(await room.getAttribute('title')).toBe('Abrir Zé Pequeno')

    await page.getByRole('button', { name: 'Despertar Este Poder' }).first().press('Enter')

    server.app.clock.advance(LIFE.buildingMs)
    await page.evaluate(() => __kivPetReload())
    await page.getByRole('button', { name: 'Personalizar' }).press('Enter')
    await page.getByRole('button', { name: /^Móveis/ }).press('Enter')
    await page.getByText('3/14 no cômodo').waitFor()
    expect(await page.locator('.room-shelf [aria-pressed=true]').count()).toBe(3)
  } finally {
    await close()
    await server.close()
  }
})

test('a pet trains from its panel until the foe falls, and comes back to the panel', async () => {
  const server = await startServer()
  const { app } = server
  app.clock.hold()
  // The middle of all luck: every blow lands.
  app.random = () => 0.5
  const { page, close } = await startClient({ server, user: 'ana' })
  const button = (name: string) => page.getByRole('button', { name })
  const fight = () => fightOf(app, server.userId('ana'))
  try {
    await button('Interagir').press('Enter')
    await page.getByRole('tab', { name: 'Batalha' }).press('Enter')
    await button('Treinar').press('Enter')
    await page.getByText('Treino: não vale nada, só para praticar.').waitFor()
    app.clock.advance(TIMES.countdown.training)
    // One blow is enough.
    fight()!.battle.sides[1].hp = 1
    while (fight()!.battle.turn === 1) app.clock.advance(TIMES.thinkMs)
    await button('Esforço').click()
    const result = page.getByRole('alertdialog', { name: 'Resultado da batalha' })
    expect(await result.innerText()).toMatch(/Vitória!\s+Bela batalha!\s+Nenhum XP desta vez/)
    await result.getByRole('button', { name: 'Fechar' }).press('Enter')
    await page.getByLabel('Batalha de mascotes').waitFor({ state: 'detached' })
    expect(await button('Treinar').isEnabled()).toBe(true)
  } finally {
    await close()
    await server.close()
  }
})

test('a pet goes to the fair, and a game fills the stall that was sold out', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana' })
  const panel = page.locator('.modal')
  const button = (name: string) => panel.getByRole('button', { name })
  try {
    const time = await holdTime(server, page)
    await page.getByRole('button', { name: 'Interagir' }).press('Enter')
    await button('Ir à Feira de Barracas').press('Enter')
    await button('Abrir a sua banca').press('Enter')
    const soldOut = page.locator('.stall-row', { hasText: 'Esgotado' })
    await soldOut.getByRole('button', { name: 'Encher' }).press('Enter')
    // The next game in turn is over as soon as everything is in its place.
    await button('Sair').press('Enter')
    await button('Abrir a sua banca').press('Enter')
    await soldOut.getByRole('button', { name: 'Encher' }).press('Enter')
    await button('Começar (Enter)').press('Enter')
    // The countdown is over.
    await panel.locator('.restock-board > .play-cover').waitFor({ state: 'detached' })
    const crate = panel.locator('.shelves-item')
    for (let left = await crate.count(); left; left--) {
      const product = await crate.first().getAttribute('aria-label')
      await crate.first().press('Enter')
      await button(`Vaga: ${product}`).first().press('Enter')
    }
    await time.skip(STALL.shortestGameMs)
    await time.play(1000)
    await panel.getByRole('img', { name: '4 de 4 estrelas' }).waitFor()
    await button('Voltar para a feira').press('Enter')
    await button('Abrir a sua banca').press('Enter')
    await page.locator('.stall-row', { hasText: 'Doces' }).getByText('Estoque 100%').waitFor()
  } finally {
    await close()
    await server.close()
  }
})
