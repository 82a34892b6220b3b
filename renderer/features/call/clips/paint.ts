import { nameInCall } from '#core/call/person-in-call.ts'
import { useCall } from '#core/call/store.ts'
import { type Box, fit, gridOf, GROUND, HEIGHT, screenBox, stripOf, WIDTH } from './layout.ts'
import type { Figure } from './scene.ts'

export type Brush = OffscreenCanvasRenderingContext2D
/** A figure and, for screens and cameras, the element that plays it. */
export interface Actor extends Figure {
  video?: HTMLVideoElement
}

const FONT = 'Figtree, "Segoe UI", system-ui, sans-serif'
const SPEAKING = '#6fd178'

function drawVideo(brush: Brush, video: HTMLVideoElement, box: Box, how: 'contain' | 'cover'): void {
  const { x, y, w, h } = fit(video.videoWidth, video.videoHeight, box, how)
  brush.drawImage(video, x, y, w, h)
}

function label(brush: Brush, given: string, x: number, y: number, maxWidth = 600): void {
  brush.font = `bold 15px ${FONT}`
  let text = given
  while (text.length > 1 && brush.measureText(text).width > maxWidth) text = `${text.slice(0, -2)}…`
  brush.fillStyle = 'rgb(0 0 0 / 60%)'
  brush.beginPath()
  brush.roundRect(x - 6, y - 17, brush.measureText(text).width + 12, 24, 6)
  brush.fill()
  brush.fillStyle = '#fff'
  brush.fillText(text, x, y)
}

export function userColor(userId: string): string {
  let hash = 0
  for (let at = 0; at < userId.length; at++) hash = (Math.imul(hash, 31) + userId.charCodeAt(at)) >>> 0
  return `hsl(${hash % 360} 45% 38%)`
}

function drawAvatar(brush: Brush, userId: string, { x, y, w, h }: Box): void {
  brush.fillStyle = '#291d2a'
  brush.fillRect(x, y, w, h)
  const radius = Math.min(w, h) * 0.22
  const [middleX, middleY] = [x + w / 2, y + h / 2 - 6]
  brush.fillStyle = userColor(userId)
  brush.beginPath()
  brush.arc(middleX, middleY, radius, 0, Math.PI * 2)
  brush.fill()
  brush.fillStyle = '#fff'
  brush.font = `bold ${radius}px ${FONT}`
  brush.textAlign = 'center'
  brush.textBaseline = 'middle'
  brush.fillText((Array.from(nameInCall(userId))[0] ?? '').toUpperCase(), middleX, middleY)
}

function drawPerson(brush: Brush, { userId, local, video }: Actor, box: Box): void {
  const { x, y, w, h } = box
  brush.save()
  brush.beginPath()
  brush.roundRect(x, y, w, h, 10)
  brush.clip()
  if (video?.videoWidth) {
    brush.save()
    if (local) {
      // People know themselves from the mirror.
      brush.translate(2 * x + w, 0)
      brush.scale(-1, 1)
    }
    drawVideo(brush, video, box, 'cover')
    brush.restore()
  } else {
    drawAvatar(brush, userId, box)
  }
  brush.restore()
  if (useCall.getState().speaking[userId]) {
    brush.strokeStyle = SPEAKING
    brush.lineWidth = 4
    brush.beginPath()
    brush.roundRect(x + 2, y + 2, w - 4, h - 4, 9)
    brush.stroke()
  }
  label(brush, nameInCall(userId), x + 8, y + h - 8, w - 16)
}

function clear(brush: Brush): void {
  const { width, height } = brush.canvas
  brush.setTransform(width / WIDTH, 0, 0, height / HEIGHT, 0, 0)
  brush.fillStyle = GROUND
  brush.fillRect(0, 0, WIDTH, HEIGHT)
}

/** The call as others would film it: a shared screen with the people below, or the people alone. */
export function drawCall(brush: Brush, actors: readonly Actor[]): void {
  clear(brush)
  const screens = actors.filter(({ source }) => source === 'screen')
  const people = actors.filter(({ source }) => source !== 'screen')
  const screen = screens.find(({ local }) => !local) ?? screens[0]
  const boxes = screen ? stripOf(people.length) : gridOf(people.length)
  if (screen?.video?.videoWidth) {
    const box = screenBox(people.length)
    drawVideo(brush, screen.video, box, 'contain')
    label(brush, `Tela de ${nameInCall(screen.userId)}`, 12, box.h - 12)
  }
  people.forEach((person, at) => drawPerson(brush, person, boxes[at]))

  brush.save()
  brush.fillStyle = 'rgb(255 255 255 / 70%)'
  if (!actors.length) {
    brush.font = `bold 24px ${FONT}`
    brush.textAlign = 'center'
    brush.fillText('O app estava em segundo plano neste trecho', WIDTH / 2, HEIGHT / 2)
  }
  brush.font = `bold 15px ${FONT}`
  brush.textAlign = 'right'
  brush.fillText('Bramblo · clipe', WIDTH - 14, 24)
  brush.restore()
}
