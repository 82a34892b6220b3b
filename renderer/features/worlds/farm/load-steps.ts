/** What is going on while the farm is built. The engine reports the first six, the screen the last two. */
export const FARM_LOAD_STEPS = [
  'Abrindo a porteira',
  'Preparando o terreno',
  'Erguendo a casa e o moinho',
  'Espalhando galhos, pedras, tocos e mato',
  'Plantando a mata em volta',
  'Acendendo o sol e as lanternas',
  'Chamando o mascote e acordando os bichos',
  'Tudo pronto!',
] as const
