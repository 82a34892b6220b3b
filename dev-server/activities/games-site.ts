/*
 * Builds one HTML page at load time and serves it under the address of each game. The browser
 * script then picks the game from the address, sets its name and colour, and shows either the list
 * of games or a target to click. The first entry of the shared list stands for the front page, and
 * is also the fallback for an unknown address.
 */
import { GAMES_SITE_GAMES } from '#shared/games-site.ts'
import type { App } from '../core/app.ts'
import { Download } from '../core/routes.ts'

/**
 * Colours refer to --tone, so a single property recolours the page. The script sets it for the
 * current game, and each link in the list sets its own.
 */
const STYLE = `
  :root { color-scheme: dark; --tone: #00f3ff }
  * { box-sizing: border-box; margin: 0 }
  body { display: flex; flex-direction: column; gap: 10px; height: 100vh; padding: 12px 16px; background: #0b1026;
    color: #e8ecff; font: 14px/1.35 system-ui, sans-serif }
  [hidden] { display: none !important }
  header { display: flex; flex-wrap: wrap; align-items: baseline; gap: 0 14px }
  h1 { flex: auto; color: var(--tone); font-size: 20px }
  a { color: inherit }
  small { color: #9aa4cc }
  nav { display: grid; flex: 1; grid-template-columns: repeat(auto-fill, minmax(128px, 1fr)); gap: 10px; align-content: start }
  nav a { padding: 10px; border: 2px solid #232b55; border-radius: 12px; background: #131a3a; text-decoration: none }
  nav a:hover { border-color: var(--tone) }
  nav b { display: block; color: var(--tone); font-size: 16px }
  main { position: relative; flex: 1; min-height: 90px; border: 2px solid #232b55; border-radius: 12px }
  main button { position: absolute; width: 56px; height: 56px; border: 0; border-radius: 50%; cursor: pointer;
    background: radial-gradient(var(--tone) 22%, #0b1026 25% 42%, var(--tone) 45%) }`

/**
 * The game list is written into the script as JSON when the module loads. The 56px in hop is the
 * button's size in the stylesheet: taking it off keeps the target inside the field, and 0.5
 * centres it. A first hit shows no time because shownAt is still 0; later ones show the
 * milliseconds since the hit before.
 */
const SCRIPT = `
  const games = ${JSON.stringify(GAMES_SITE_GAMES)}
  const [title, back, list, field, target, score] = ['h1', 'header a', 'nav', 'main', 'button', 'output']
    .map((selector) => document.querySelector(selector))
  let points, shownAt
  function hop(across, down) {
    target.style.left = 'calc((100% - 56px) * ' + across + ')'
    target.style.top = 'calc((100% - 56px) * ' + down + ')'
  }
  function show() {
    const game = games.find(({ path }) => path === location.pathname + location.hash) ?? games[0]
    document.title = title.textContent = game.name
    document.documentElement.style.setProperty('--tone', game.color)
    back.hidden = field.hidden = score.hidden = game === games[0]
    list.hidden = !field.hidden
    points = shownAt = 0
    score.textContent = 'Acerte o alvo'
    hop(0.5, 0.5)
  }
  target.onclick = ({ timeStamp }) => {
    points++
    const speed = shownAt ? ' · ' + Math.round(timeStamp - shownAt) + ' ms' : ''
    score.textContent = points + (points === 1 ? ' ponto' : ' pontos') + speed
    shownAt = timeStamp
    hop(Math.random(), Math.random())
  }
  onhashchange = show
  show()`

/**
 * The first entry is left out, as it is the page that holds this list.
 */
const LINKS = GAMES_SITE_GAMES.slice(1).map(
  ({ path, color, name, description }) =>
    `<a href="${path}" style="--tone: ${color}"><b>${name}</b><small>${description}</small></a>`,
)

/**
 * The script stands last because it looks up its elements as soon as it runs. The heading and
 * score start empty and are filled by show.
 */
const PAGE = `<!doctype html>
<html lang="pt-BR">
<meta charset="utf-8">
<title>Vortil</title>
<style>${STYLE}</style>
<header><h1></h1><output></output><a href="/">Todos os jogos</a></header>
<nav>${LINKS.join('')}</nav>
<main><button aria-label="Alvo"></button></main>
<small>Esta página do servidor local faz as vezes do site Vortil: os jogos de verdade ficam lá.</small>
<script>${SCRIPT}</script>`

/** Stands in for the games site: one page under each of its addresses, with a small toy in place of the games. */
export function gamesSite({ routes }: App): void {
  const page = new Download({ type: 'text/html; charset=utf-8', bytes: Buffer.from(PAGE) })
  // Browsers do not send the part after # to the server, so such an address needs no route. The
  // script tells these games apart by the hash.
  for (const { path } of GAMES_SITE_GAMES) if (!path.includes('#')) routes.page(path, () => page)
}
