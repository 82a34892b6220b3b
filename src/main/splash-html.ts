import { MASCOT_RULES } from '#shared/art/mascot.ts'

/** The page of the splash window, which loads nothing from outside. */
export const splashHtml = (mascot: string) => `<!doctype html>
<html lang="pt-BR">
<meta charset="utf-8">
<title>Bramblo</title>
<style>
${MASCOT_RULES}
body {
  margin: 0; height: 100vh; overflow: hidden; display: flex; flex-direction: column; align-items: center;
  justify-content: center; background: #14161c; color: #f2ecf7; font: 14px/1.4 system-ui, sans-serif;
  text-align: center; user-select: none; cursor: default; -webkit-app-region: drag;
}
#scene { position: relative; width: 168px; animation: bob 2.6s ease-in-out infinite }
#scene .mascote { display: block; width: 100%; height: auto }
#glass {
  position: absolute; left: 50%; top: 46%; width: 62px; margin: -31px; transition: transform .5s, opacity .5s;
  animation: search 3.4s ease-in-out infinite;
}
.found #glass { animation: none; transform: translate(150px, -190px) rotate(40deg); opacity: 0 }
h1 { margin: 22px 0 2px; font-size: 17px; font-weight: 700 }
p { margin: 0; min-height: 20px; color: #a79fb3; font-size: 13px }
#bar { width: 208px; height: 4px; margin-top: 16px; border-radius: 2px; background: #2b2735; overflow: hidden; visibility: hidden }
#bar.on { visibility: visible }
#fill { width: 0; height: 100%; border-radius: 2px; background: #b57fe0; transition: width .25s }
#bar.endless #fill { width: 38%; animation: slide 1.3s linear infinite }
@keyframes bob { 50% { transform: translateY(-7px) } }
@keyframes search {
  0%, 100% { transform: translate(-44px, -30px) } 25% { transform: translate(38px, -44px) }
  50% { transform: translate(46px, 34px) } 75% { transform: translate(-34px, 42px) }
}
@keyframes slide { from { transform: translateX(-100%) } to { transform: translateX(264%) } }
@media (prefers-reduced-motion: reduce) { * { animation-duration: 1ms !important; animation-iteration-count: 1 !important; transition: none !important } }
</style>
<div id="scene">
  ${mascot.replace(/^<\?xml[^>]*>\s*/, '').replace('<svg ', '<svg id="mascot" ')}
  <svg id="glass" viewBox="0 0 64 64" fill="none" stroke-linecap="round">
    <path d="M40 40L56 56" stroke="#2d1238" stroke-width="14"/><path d="M40 40L56 56" stroke="#eadcf7" stroke-width="7"/>
    <circle cx="26" cy="26" r="19" fill="#cfe6ff" fill-opacity=".28" stroke="#2d1238" stroke-width="10"/>
    <circle cx="26" cy="26" r="19" stroke="#eadcf7" stroke-width="5"/>
  </svg>
</div>
<h1 id="title"></h1>
<p id="detail"></p>
<div id="bar"><div id="fill"></div></div>
<script>
const at = (id) => document.getElementById(id)
let title = '', dots = -1
const draw = () => { at('title').textContent = title + '.'.repeat(Math.max(0, dots)) }
setInterval(() => { if (dots >= 0) { dots = (dots + 1) % 4; draw() } }, 400)
const show = (text, moving, detail, mood, percent) => {
  title = text; dots = moving ? 0 : -1; draw()
  at('detail').textContent = detail
  if (mood) { document.body.className = 'found'; at('mascot').setAttribute('class', 'mascote ' + mood) }
  at('bar').className = percent === undefined ? '' : percent ? 'on' : 'on endless'
  at('fill').style.width = percent ? percent + '%' : ''
}
function __set(state, percent, version) {
  if (state === 'check') show('Procurando atualizações', true, '')
  if (state === 'open') show('Abrindo', true, '')
  if (state === 'install')
    show('Instalando e reabrindo', true, 'Já já o app volta na versão mais nova', 'm-acenando', 100)
  if (state === 'download')
    show('Achei uma novidade!', false,
      (version ? 'Baixando a versão ' + version : '') + (percent === null ? '' : ' · ' + percent + '%'), 'm-surpreso', percent || 0)
}
__set('check')
</script>`
