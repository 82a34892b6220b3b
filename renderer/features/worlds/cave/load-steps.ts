/** What is going on while the cave is built. */
export const CAVE_LOADING_STEPS = [
  'Acendendo a lanterna',
  'Descendo a escada',
  'Escorando o teto',
  'Espalhando as pedras',
  'Tudo pronto!',
] as const
