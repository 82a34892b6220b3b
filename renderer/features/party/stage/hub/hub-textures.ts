// The hub is built again after every game; its pictures are painted once.
import { canvasTexture, withStops } from '#core/graphics/textures.ts'
import { gradientTexture, keptTexture, starPath } from '../../core/textures.ts'

export const HUB_COLORS = [
  '#ff4f6d',
  '#ffd23f',
  '#3dd6ff',
  '#7cff6b',
  '#b76bff',
  '#ff8a3d',
  '#ff7ac0',
  '#2fe3c4',
]

const WEDGES = 16
const TURN = 2 * Math.PI

export const skyTexture = keptTexture(() =>
  gradientTexture([
    [0, '#160838'],
    [0.45, '#4a1d8a'],
    [0.8, '#c23aa0'],
    [1, '#ff8fa8'],
  ]),
)

export const stageTexture = keptTexture(() =>
  canvasTexture(1024, 1024, (pen) => {
    pen.translate(512, 512)
    for (let wedge = 0; wedge < WEDGES; wedge++) {
      pen.fillStyle = HUB_COLORS[wedge % HUB_COLORS.length]
      pen.beginPath()
      pen.moveTo(0, 0)
      pen.arc(0, 0, 520, (wedge / WEDGES) * TURN, ((wedge + 1) / WEDGES) * TURN)
      pen.fill()
    }
    pen.fillStyle = withStops(pen.createRadialGradient(0, 0, 60, 0, 0, 512), [
      [0, 'rgba(255,255,255,.35)'],
      [0.6, 'rgba(255,255,255,0)'],
      [0.97, 'rgba(0,0,0,.25)'],
    ])
    pen.fillRect(-512, -512, 1024, 1024)
    pen.fillStyle = '#fff6e0'
    pen.beginPath()
    pen.arc(0, 0, 150, 0, TURN)
    pen.fill()
    pen.fillStyle = '#ffd23f'
    starPath(pen, 0, 0, 125, 55, 5)
    pen.fill()
  }),
)

const SIGN_WORDS = [
  { word: 'BRAMBLO', size: 150, y: 110, outline: 34, top: '#fff6b0', bottom: '#ff9a2e' },
  { word: 'PARTY', size: 120, y: 238, outline: 30, top: '#c8f8ff', bottom: '#ff6fc4' },
]

export const signTexture = keptTexture(() =>
  canvasTexture(1024, 320, (pen) => {
    const family = getComputedStyle(document.documentElement).getPropertyValue('--font-title') || 'sans-serif'
    Object.assign(pen, {
      textAlign: 'center',
      textBaseline: 'middle',
      lineJoin: 'round',
      strokeStyle: '#2a0c55',
    })
    for (const { word, size, y, outline, top, bottom } of SIGN_WORDS) {
      pen.font = `900 ${size}px ${family}`
      pen.lineWidth = outline
      pen.strokeText(word, 512, y)
      pen.fillStyle = withStops(pen.createLinearGradient(0, y - size / 2, 0, y + size / 2), [
        [0, top],
        [1, bottom],
      ])
      pen.fillText(word, 512, y)
    }
  }),
)
