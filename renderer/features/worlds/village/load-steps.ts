/** What is going on while the village is built. The engine reports the first six, the screen the last two. */
export const VILLAGE_LOADING_STEPS = [
  'Varrendo a praça',
  'Calçando as pedras',
  'Abrindo as lojas',
  'Pendurando as bandeirinhas',
  'Plantando as árvores',
  'Acendendo os lampiões',
  'Chamando o mascote',
  'Tudo pronto!',
] as const
