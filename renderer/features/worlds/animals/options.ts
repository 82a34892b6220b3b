/** What the viewer's address may say. */
export interface ViewerOptions {
  species: string
  seed: number
  quality: string
  variant?: string
  age?: string
  sex?: 'male' | 'female'
  /** A gear's name, or metres per second. */
  speed: string
  action?: string
  /** Metres up for each metre ahead. */
  slope: number
  /** Height of the water's surface over where it starts; none when absent. */
  water?: number
  /** Of motion: 0 in full, 2 for crowds. */
  lod: number
  /** `albedo`, `weights`, `material`, `holes` or `bare`. */
  debug?: string
  /** A coat material's number, for the whole animal. */
  material?: number
  /** Side, front and top over a stride instead of a moving picture. */
  sheet: boolean
  /** Seconds that pass before the first picture. */
  after: number
  /** In pixels, of a picture in the sheet. */
  cell: number
  /** How much nearer the camera stands, and where around the animal: radians to its left from ahead, and up. */
  zoom: number
  turn: number
  lift: number
  /** What it looks at, such as `head`; the whole animal when absent. */
  aim?: string
}

export function readOptions(address: URLSearchParams): ViewerOptions {
  const number = (key: string, otherwise: number) => Number(address.get(key) ?? otherwise)
  const text = (key: string) => address.get(key) ?? undefined
  return {
    species: text('species') ?? 'cheetah',
    seed: number('seed', 1),
    quality: text('quality') ?? (address.has('sheet') ? 'crowd' : 'low'),
    variant: text('variant'),
    age: text('age'),
    sex: text('sex') as ViewerOptions['sex'],
    speed: text('speed') ?? '0',
    action: text('action'),
    slope: number('slope', 0),
    water: address.has('water') ? number('water', 0) : undefined,
    lod: number('lod', 0),
    debug: text('debug'),
    material: address.has('material') ? number('material', 0) : undefined,
    sheet: address.has('sheet'),
    after: number('after', 3),
    cell: number('cell', 240),
    zoom: number('zoom', 1),
    turn: number('turn', 0.9),
    lift: number('lift', 0.25),
    aim: text('aim'),
  }
}
