const MASCULINE_IN_A = ['fantasma', 'cometa']

/** The form that agrees with a thing's name: "Poção usada", "Escudo usado". */
export function agreeing(name: string, masculine: string, feminine: string): string {
  const [first = ''] = name.toLowerCase().split(' ')
  return /(a|ção)$/.test(first) && !MASCULINE_IN_A.includes(first) ? feminine : masculine
}
