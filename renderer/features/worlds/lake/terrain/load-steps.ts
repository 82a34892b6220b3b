/** What is going on while the valley is built. Its picture reports the first six, the screen the last two. */
export const LAKE_STEPS = [
  'Abrindo a mochila de arquivos',
  'Preparando os setores do vale',
  'Plantando árvores, pedras e capim',
  'Acendendo a luz, as sombras e a água',
  'Marcando os pontos de pesca',
  'Ajustando a câmera',
  'Posicionando o mascote',
  'Tudo pronto!',
] as const
