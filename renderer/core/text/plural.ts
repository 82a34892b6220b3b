/** "1 pessoa", "2 pessoas". */
export const plural = (count: number, one: string, many: string): string =>
  `${count} ${count === 1 ? one : many}`
