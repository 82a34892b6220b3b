/** Where each key goes. Whoever changes that changes it here. */
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { playAs } from '../../dev-server/house/players.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { findPet } from '../../dev-server/pets/pet.ts'
import { channelNamed } from '../../dev-server/test-client.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { holdTime } from './time.ts'

afterAll(stopPages)

const focused = (page: Page) => page.evaluate(() => document.activeElement?.textContent)

const open = async (page: Page, list: string, name: string) =>
  page.getByRole('navigation', { name: list }).getByText(name, { exact: true }).first().click()

test('who writes a message writes on, and sends it, whatever they have clicked or moved meanwhile', async () => {
  const server = await startServer({ media: await startMediaServer() })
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
    reação: () => page.locator('.reaction-chip').last().click(),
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
    pessoa: async () => {
      const channels = page.getByRole('navigation', { name: 'Canais' })
      const moved = page.waitForRequest('**/members/*/move')
      await channels.getByRole('group', { name: 'Duda' }).dragTo(channels.getByText('Sala', { exact: true }))
      await moved
      for (const key of ['Tab', 'Shift+Tab']) await keyboard.press(key)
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

    // Taken back as one, not letter by letter.
    await keyboard.type('Meia frase')
    await keyboard.press('Control+z')
    expect(await box.inputValue()).toBe('')

    // A message being edited has the menu of texts.
    await keyboard.press('ArrowUp')
    const isTaken = page.evaluate(
      () => new Promise((ok) => addEventListener('contextmenu', (event) => ok(event.defaultPrevented))),
    )
    await page.getByLabel('Editar mensagem').click({ button: 'right' })
    expect(await isTaken).toBe(false)
    await keyboard.press('Escape')

    // What comes by itself leaves the sentence to who writes it, also right after a click on a switch.
    await keyboard.type('Meia')
    await meanwhile.microfone!()
    const [ana, bruno] = [server.userId('ana'), server.userId('bruno')]
    const { id: channelId } = playAs(server.app, bruno, 'POST', '/dms', { userId: ana }) as { id: string }
    playAs(server.app, bruno, 'POST', '/voice/join', { channelId })
    findPet(server.app, ana)!.found = 'chapeu-furado'
    server.app.gateway.send(ana, 'PET_PRIZE', { source: 'farm', accessory: 'chapeu-furado', rarity: 'raro' })
    for (const news of ['Chamada recebida', 'Achado']) await page.getByLabel(news).waitFor()
    await keyboard.type(' frase')
    expect(await box.inputValue()).toBe('Meia frase')
    await keyboard.press('Enter')
    // The first one opens the present.
    for (const key of ['Escape', 'Escape']) await keyboard.press(key)
    await page.getByLabel('Achado').waitFor({ state: 'detached' })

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

    // A message from somebody's profile leads into the conversation, where one writes on.
    await page.getByRole('button', { name: 'Marina', exact: true }).last().click()
    await page.getByPlaceholder('Enviar mensagem para @marina.s').fill('Oi')
    await keyboard.press('Enter')
    await page.getByPlaceholder('Conversar com @marina.s').and(page.locator(':focus')).waitFor()
  } finally {
    await close()
    await server.close()
  }
})

test('beside a conversation, a game has the keys from its opening and from every click into it', async () => {
  const server = await startServer({ media: await startMediaServer() })
  const { page, evaluate, close } = await startClient({ server, user: 'ana' })
  const { keyboard } = page
  const box = page.locator('.composer textarea')
  const [ana, bruno] = [server.userId('ana'), server.userId('bruno')]
  const { data } = server.app
  const clickOnNothing = () => page.locator('.view-head').click({ position: { x: 300, y: 10 } })
  const launch = async (game: string) => {
    await page.getByRole('button', { name: 'Atividades' }).first().click()
    await page.getByRole('dialog').getByText(game).first().click()
  }
  try {
    await page.evaluate(() => void (localStorage['kiv.gfx'] = 'baixo'))
    const time = await holdTime(server, page)

    // A shortcut that is being recorded takes nothing after something else was open above it.
    await keyboard.press('Control+,')
    await page.getByRole('dialog').getByText('Voz e vídeo').click()
    await page.getByText('Pressione para falar').click()
    const talkKey = page.getByLabel('Tecla do pressione para falar')
    const before = await talkKey.inputValue()
    await talkKey.click()
    await evaluate(({ BrowserWindow }) => {
      BrowserWindow.getAllWindows()[0]!.webContents.send('shortcut', 'toggleOverlay')
    })
    await page.getByPlaceholder('Para onde você quer ir?').waitFor()
    await keyboard.press('Escape')
    await keyboard.press('x')
    expect(await talkKey.inputValue()).toBe(before)
    await talkKey.click()
    await keyboard.press('v')
    await expect.poll(() => talkKey.inputValue()).toBe('V')
    await keyboard.press('Escape')

    // Who presses a button with the keyboard goes on beside it, and presses nothing by itself.
    const talks = page.getByRole('navigation', { name: 'Conversas' })
    const closing = talks.getByRole('button', { name: /^Fechar/ })
    const count = await closing.count()
    await closing.nth(1).focus()
    for (const key of ['Shift+Tab', 'Tab', 'Space']) await keyboard.press(key)
    await expect.poll(() => closing.count()).toBe(count - 1)
    for (const key of ['Space', 'Tab']) await keyboard.press(key)
    expect(await talks.locator(':focus').count()).toBe(1)
    expect(await closing.count()).toBe(count - 1)

    await talks.getByText('Bruno', { exact: true }).first().click()
    await page.getByRole('button', { name: 'Iniciar chamada de voz' }).first().click()
    await expect.poll(() => data.voice.has(ana)).toBe(true)
    const call = data.voice.get(ana)!
    data.voice.set(bruno, { ...call, userId: bruno })

    // The key to talk writes nothing.
    await page.getByText('Segure V para falar').waitFor()
    await page.locator('.message-text').last().click()
    await keyboard.press('v')
    expect(await box.inputValue()).toBe('')

    server.app.random = () => 0.99
    await box.click()
    await launch('Bramblo Letras')
    await page.getByText('Regras da sala').waitFor()
    const play = (game: string, move: string, body?: object) =>
      playAs(server.app, bruno, 'POST', `/${game}/${call.channelId}/${move}`, body)
    play('word', 'open')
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
    play('word', 'guess', { w: 'termo' })
    const keys = page.getByRole('group', { name: 'Teclado' })
    await expect
      .poll(async () => {
        await time.skip(1000)
        play('word', 'pick', { w: 'carro' })
        return keys.count()
      })
      .toBe(1)
    await keyboard.type(' frase')
    expect(await box.inputValue()).toBe('Meia frase')
    await keys.getByText('Q', { exact: true }).click()
    await keyboard.type('as')
    await clickOnNothing()
    await page.getByRole('button', { name: 'Silenciar' }).first().click()
    // Nor does what is opened and shut by its own button.
    const news = page.getByRole('button', { name: /^Notificações/ })
    await news.click()
    await page.getByRole('dialog').waitFor()
    await news.click()
    await keyboard.type('d')
    await expect.poll(() => page.locator('.letter-row').first().textContent()).toBe('QASD')
    expect(await box.inputValue()).toBe('Meia frase')
    // A click on nothing leaves them where they were.
    await box.click()
    await clickOnNothing()
    await keyboard.type('!')
    expect(await box.inputValue()).toBe('Meia frase!')
    // Nor does a game that only comes back with its call.
    await page.getByRole('button', { name: 'Minimizar a chamada e mostrar o chat' }).click()
    await page.getByRole('button', { name: 'Mostrar a chamada' }).click()
    await keys.waitFor()
    await keyboard.type('!')
    expect(await box.inputValue()).toBe('Meia frase!!')

    // Songs are added one after the other.
    await launch('Bramblo Music')
    const song = page.getByLabel('Adicionar música')
    await song.click()
    await keyboard.type('uma')
    await page.getByRole('button', { name: 'Adicionar à fila' }).click()
    await keyboard.type('outra')
    expect(await song.inputValue()).toBe('outra')
    // Whoever makes them quieter, or their panel wider, writes on.
    await box.click()
    await page.getByLabel('Volume da música').click()
    await page.getByRole('separator', { name: 'Ajustar a largura do Bramblo Music' }).click()
    await keyboard.type('!')
    expect(await box.inputValue()).toBe('Meia frase!!!')

    // A game in a frame has them as well, and a click on nothing leaves them there.
    await launch('Vortil')
    await page.getByText('Damas').click()
    const owner = () => page.evaluate(() => document.activeElement?.localName)
    await expect.poll(owner).toBe('iframe')
    await clickOnNothing()
    expect(await owner()).toBe('iframe')
    await box.click()
    await page.locator('iframe').click()
    await page.getByRole('button', { name: 'Mais opções' }).click()
    await page.getByRole('menu').waitFor()
    await keyboard.press('Escape')
    expect(await owner()).toBe('iframe')
    // After a song's name, another conversation has them, and not the game that floats over it.
    await song.click()
    await open(page, 'Conversas', 'Caio')
    await keyboard.type('oi')
    expect(await box.inputValue()).toBe('oi')
    await open(page, 'Conversas', 'Bruno')
    await page.getByTitle('Fechar a atividade').click()

    // A game that locks the mouse, with a message open for editing beside it.
    await launch('Bramblo Party')
    await page.getByText('Jogos na festa').waitFor()
    play('party', 'open')
    // While somebody writes, the game doesn't take the mouse by itself.
    await box.click()
    await keyboard.type('!')
    playAs(server.app, ana, 'PUT', `/party/${call.channelId}/config`, {
      count: 1,
      games: ['torre'],
      rounds: { torre: 1 },
    })
    playAs(server.app, ana, 'POST', `/party/${call.channelId}/start`)
    for (const user of [ana, bruno]) playAs(server.app, user, 'POST', `/party/${call.channelId}/ready`)
    await time.skip(PARTY_RULES.INTRO_MIN_MS, 250)
    await keyboard.press('Enter')
    await keyboard.press('ArrowUp')
    await page.getByLabel('Editar mensagem').waitFor()
    await page.getByText('Clique para jogar').click()
    await page.waitForFunction(() => document.pointerLockElement)
    const steps = page.waitForRequest('**/tower/me')
    await time.skip(4000, 250)
    await keyboard.down('w')
    await time.play(1000, 250)
    await keyboard.up('w')
    await steps

    play('party', 'pause', { k: 'pause' })
    const goOn = page.getByText('Despausar')
    await goOn.waitFor()
    await expect
      .poll(async () => {
        await keyboard.press('Tab')
        return focused(page)
      })
      .toBe('Despausar')
    await keyboard.press('Space')
    await goOn.waitFor({ state: 'detached' })
  } finally {
    await close()
    await server.close()
  }
})

test('a world has the keys until one writes there or opens something over it', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana' })
  const { keyboard } = page
  const panel = page.locator('.pet-panel')
  const button = (name: string | RegExp) => panel.getByRole('button', { name })
  try {
    await page.evaluate(() => void (localStorage['kiv.gfx'] = 'baixo'))
    const time = await holdTime(server, page)
    let steps = 0
    page.on('request', (request) => void (steps += Number(request.url().endsWith('/world/move'))))
    const walks = async () => {
      const before = steps
      await keyboard.down('w')
      await time.play(500, 250)
      await keyboard.up('w')
      await time.play(500, 250)
      return steps > before
    }
    await page.getByRole('button', { name: 'Interagir' }).click()
    await button('Ir à Feira de Barracas').click()
    await expect.poll(walks).toBe(true)
    // What a click opens beside a world leaves them there.
    await panel.getByRole('tab', { name: 'Loja' }).click()
    await button(/^Móveis/).click()
    await button('Voltar à Loja').waitFor()
    expect(await walks()).toBe(true)
    for (const way of ['Lago e Fazenda', 'Sua fazenda']) {
      await time.reach(button(way))
      await button(way).press('Enter')
    }
    const line = panel.getByLabel('Mensagem para quem está aqui')
    await time.reach(line)
    expect(await walks()).toBe(true)
    await button(/^Regador/).click()
    expect(await walks()).toBe(true)
    await keyboard.press('1')
    expect(await button(/^Enxada/).getAttribute('aria-pressed')).toBe('true')

    const bag = page.getByRole('dialog').getByText('Equipamento')
    await keyboard.press('e')
    await bag.waitFor()
    expect(await walks()).toBe(false)
    await keyboard.press('e')
    await bag.waitFor({ state: 'detached' })

    await keyboard.press('Enter')
    await keyboard.type('oi')
    await keyboard.press('Enter')
    expect(await walks()).toBe(false)
    expect(await line.inputValue()).toBe('w')
    // The program's shortcuts work there, too.
    await keyboard.press('Control+Shift+m')
    await page.getByRole('button', { name: 'Ativar microfone' }).waitFor()
    await keyboard.press('Escape')
    expect(await walks()).toBe(true)

    // Neither a click on nothing nor a button beside the world takes them.
    await panel.getByRole('heading').first().click()
    await button('Abrir o painel').click()
    expect(await walks()).toBe(true)
  } finally {
    await close()
    await server.close()
  }
})
