interface TableTheme {
  style: string
  title: string
  tag?: string
}

const TABLE_THEMES: Record<string, TableTheme> = {
  sorte: { style: 'sorte', title: 'Mesa da Sorte', tag: 'Para começar com o pé direito' },
  neon: { style: 'neon', title: 'Mesa Neon', tag: 'Luzes acesas, mesa animada' },
  real: { style: 'real', title: 'Mesa Real', tag: 'A mesa dos cavalheiros' },
}

export const tableTheme = ({ id, name }: { id: string; name: string }): TableTheme =>
  TABLE_THEMES[id] ?? { style: 'sorte', title: name }
