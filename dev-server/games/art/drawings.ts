import type { Stroke } from '#shared/call-games/drawing.ts'

type Mark = Omit<Stroke, 'id'>

const INK = '#0f172a'
const [RED, ORANGE, YELLOW, GREEN, SKY, BLUE] = [
  '#ef4444',
  '#f97316',
  '#fde047',
  '#22c55e',
  '#7dd3fc',
  '#0ea5e9',
]
const [PINK, SAND, BROWN, GREY, PEACH, VIOLET] = [
  '#f0abfc',
  '#d6a77a',
  '#92400e',
  '#cbd5e1',
  '#fdba74',
  '#8b5cf6',
]
/** Of the points along a line: close enough to keep its corners, and to see it grow. */
const SPACING = 26

const times = <T>(count: number, make: (at: number) => T): T[] =>
  Array.from({ length: count }, (_, at) => make(at))
const around = (x: number, y: number, across: number, down: number, turns: number) => [
  x + across * Math.cos(turns * 2 * Math.PI),
  y + down * Math.sin(turns * 2 * Math.PI),
]

/** Through its corners, with the tremble of a hand. */
function line(corners: number[], c = INK, w = 12): Mark {
  const p = corners.slice(0, 2)
  for (let at = 2; at < corners.length; at += 2) {
    const [x, y, toX, toY] = corners.slice(at - 2, at + 2)
    const steps = Math.ceil(Math.hypot(toX - x, toY - y) / SPACING)
    for (let step = 1; step <= steps; step++) {
      const tremble = step < steps ? 2.5 * Math.sin(p.length / 3) : 0
      p.push(x + ((toX - x) * step) / steps + tremble, y + ((toY - y) * step) / steps - tremble)
    }
  }
  return { c, w, p: p.map(Math.round) }
}
const outline = (...corners: number[]) => line([...corners, corners[0], corners[1]])
const arc = (x: number, y: number, across: number, down: number, from: number, to: number) =>
  times(21, (at) => around(x, y, across, down, from + ((to - from) * at) / 20)).flat()
const ring = (x: number, y: number, across: number, down = across) => line(arc(x, y, across, down, 0, 1))
const dot = (x: number, y: number, c = INK, w = 34): Mark => ({ c, w, p: [x, y] })
const fill = (x: number, y: number, c: string): Mark => ({ c, w: 2, k: 'fill', p: [x, y] })
const wave = (y: number, c: string) =>
  line(times(32, (at) => [250 + at * 36, y + 20 * Math.sin(at)]).flat(), c)
/** A ring with so many bulges. */
const puff = (x: number, y: number, radius: number, bulges: number, depth: number) =>
  line(
    times(73, (at) => {
      const reach = radius + depth * Math.abs(Math.sin((at / 72) * bulges * Math.PI))
      return around(x, y, reach, reach, at / 72)
    }).flat(),
  )

/** The word, what a house player says on seeing it, and its strokes in order. */
// prettier-ignore
const SKETCHES: [string, string, Mark[]][] = [
  ['sol', 'O sol feliz porque é sexta-feira', [
    ring(800, 500, 210), fill(800, 500, YELLOW),
    ...times(8, (at) => line([260, 400].flatMap((reach) => around(800, 500, reach, reach, at / 8)), ORANGE, 18)),
    dot(730, 450), dot(870, 450), line(arc(800, 520, 110, 90, 0.08, 0.42)),
  ]],
  ['casa', 'Uma casa esperando visita', [
    outline(520, 450, 1080, 450, 1080, 850, 520, 850), line([520, 450, 450, 450, 800, 160, 1150, 450, 1080, 450]),
    line([620, 850, 620, 620, 760, 620, 760, 850]), outline(860, 560, 1000, 560, 1000, 700, 860, 700),
    fill(800, 330, RED), fill(800, 520, YELLOW), fill(690, 740, BROWN), fill(930, 630, SKY), dot(730, 745, INK, 20),
    wave(890, GREEN),
  ]],
  ['peixe', 'Um peixe contando fofoca', [
    ring(740, 500, 300, 180), line([1040, 500, 1280, 340, 1230, 500, 1280, 660, 1040, 500]),
    fill(740, 500, ORANGE), fill(1170, 500, YELLOW), dot(570, 460), line(arc(600, 500, 90, 130, -0.17, 0.17)),
    line([780, 470, 880, 520, 780, 570]), ring(350, 380, 28), ring(300, 270, 40), wave(130, BLUE),
  ]],
  ['árvore', 'Uma árvore carregada de maçãs', [
    puff(800, 370, 210, 9, 55), line([740, 600, 720, 880, 880, 880, 860, 600]), fill(800, 370, GREEN),
    fill(800, 780, BROWN), dot(700, 300, RED, 56), dot(890, 280, RED, 56), dot(810, 450, RED, 56),
    dot(950, 420, RED, 56), wave(905, GREEN),
  ]],
  ['gato', 'Um gato que derrubou o vaso e não se arrepende', [
    line([...arc(800, 560, 270, 240, -0.08, 0.58), 570, 180, 720, 330, 880, 330, 1030, 180, 1036, 444]),
    fill(800, 560, PEACH), line([700, 490, 700, 550]), line([900, 490, 900, 550]), dot(800, 610, RED),
    line([730, 670, 765, 700, 800, 650, 835, 700, 870, 670]),
    line([420, 580, 630, 620, 430, 700]), line([1180, 580, 970, 620, 1170, 700]),
  ]],
  ['barco', 'Um barco perdido sem sinal de internet', [
    outline(430, 650, 1170, 650, 1040, 810, 560, 810), line([790, 650, 790, 140]),
    outline(830, 170, 1100, 590, 830, 590), outline(750, 290, 750, 590, 530, 590),
    fill(800, 730, BROWN), fill(920, 480, RED), fill(690, 510, YELLOW), wave(835, BLUE), wave(910, SKY),
  ]],
  ['flor', 'Uma flor que ninguém regou', [
    ring(800, 340, 70), puff(800, 340, 110, 6, 110), line([800, 470, 790, 700, 800, 920], GREEN, 22),
    fill(800, 340, YELLOW), fill(800, 200, PINK), outline(815, 770, 880, 650, 1020, 620, 960, 750),
    fill(920, 700, GREEN), wave(925, BROWN),
  ]],
  ['carro', 'Um carro atrasado para o churrasco', [
    outline(330, 700, 330, 520, 540, 490, 650, 300, 980, 300, 1100, 490, 1290, 530, 1290, 700),
    outline(620, 490, 690, 355, 945, 355, 1025, 490), fill(800, 600, RED), fill(760, 420, SKY), line([815, 355, 815, 490]),
    line(arc(540, 710, 60, 60, 0, 1), INK, 60), line(arc(1080, 710, 60, 60, 0, 1), INK, 60), dot(1250, 580, YELLOW, 50),
    line([200, 815, 1400, 815], GREY, 22),
  ]],
  ['sorvete', 'Um sorvete derretendo de nervoso', [
    outline(640, 480, 960, 480, 800, 930), line([640, 480, ...arc(800, 370, 195, 195, 0.41, 1.09), 960, 480]),
    fill(800, 600, SAND), fill(800, 350, PINK), line([700, 520, 860, 720], BROWN), line([900, 520, 740, 720], BROWN),
    dot(800, 150, RED, 64), dot(730, 330, BLUE, 20), dot(860, 300, YELLOW, 20), dot(820, 400, GREEN, 20),
  ]],
  ['foguete', 'Um foguete indo comprar pão na lua', [
    outline(800, 80, 910, 280, 920, 700, 680, 700, 690, 280), ring(800, 400, 60), line([684, 520, 550, 760, 680, 700]),
    line([916, 520, 1050, 760, 920, 700]), fill(800, 580, GREY), fill(800, 400, SKY), fill(650, 660, RED), fill(950, 660, RED),
    line([730, 735, 750, 860, 780, 770, 800, 940, 825, 770, 855, 860, 870, 735], ORANGE, 24),
  ]],
  ['guarda-chuva', 'Um guarda-chuva esquecido no ônibus', [
    outline(...arc(800, 500, 360, 300, 0.5, 1)), line([800, 500, ...arc(735, 820, 65, 70, 0, 0.5)]), fill(800, 380, VIOLET),
    line([660, 500, 700, 320, 800, 200, 900, 320, 940, 500]),
    ...[[330, 220], [480, 100], [1150, 130], [1290, 300], [300, 560]].map(([x, y]) => line([x, y, x - 25, y + 70], BLUE)),
  ]],
  ['boneco de neve', 'Um boneco de neve de férias na Bahia', [
    ring(800, 710, 220, 200), ring(800, 380, 135), line([660, 250, 940, 250], INK, 26), line([800, 215, 800, 140], INK, 64),
    dot(750, 350), dot(850, 350), line([800, 400, 900, 420], ORANGE, 24), line([690, 505, 910, 505, 930, 620], RED, 36),
    line([600, 630, 420, 490], BROWN), line([1000, 630, 1180, 490], BROWN), dot(800, 660), dot(800, 760),
  ]],
]

/** All that the house players can draw. */
export const DRAWINGS = SKETCHES.map(([word, caption, marks], drawing) => ({
  word,
  caption,
  strokes: marks.map((mark, at): Stroke => ({ ...mark, id: `d${drawing}s${at}` })),
}))
