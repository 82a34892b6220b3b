/** The small things that are pinned to letters. */
export const FOUND_ITEMS = [
  { id: 'pedra-fogo', name: 'Pedra de fogo' },
  { id: 'pedra-gelo', name: 'Pedra de gelo' },
  { id: 'pedra-natureza', name: 'Pedra de natureza' },
  { id: 'pedra-terra', name: 'Pedra de terra' },
  { id: 'pedra-agua', name: 'Pedra de água' },
  { id: 'pedra-luz', name: 'Pedra de luz' },
  { id: 'pedra-sombra', name: 'Pedra de sombra' },
  { id: 'pedra-arcano', name: 'Pedra arcana' },
  { id: 'pedra-cosmico', name: 'Pedra cósmica' },
  { id: 'pedra-rachada', name: 'Pedra rachada' },
  { id: 'pergaminho', name: 'Pergaminho antigo' },
  { id: 'bau', name: 'Baú trancado' },
  { id: 'presente', name: 'Caixinha de presente' },
  { id: 'caixote-gelo', name: 'Caixote congelado' },
  { id: 'encomenda', name: 'Encomenda lacrada' },
  { id: 'kit-treino', name: 'Kit de treino' },
  { id: 'moedas', name: 'Saquinho de moedas' },
  { id: 'selo-honra', name: 'Selo de honestidade' },
  { id: 'bilhete', name: 'Bilhete dobrado' },
  { id: 'luvas', name: 'Luvas de duelo' },
  { id: 'ficha', name: 'Ficha de cassino' },
  { id: 'martelo', name: 'Martelo de leilão' },
  { id: 'pegada', name: 'Pegadas na lama' },
  { id: 'controle', name: 'Tabuleiro de bolso' },
  { id: 'radio', name: 'Radinho de pilha' },
  { id: 'flor', name: 'Flor prensada' },
  { id: 'lupa', name: 'Lupa de colecionador' },
  { id: 'foto', name: 'Foto da peça' },
] as const

export type FoundItemId = (typeof FOUND_ITEMS)[number]['id']

/** The found item that pictures a skill stone of an element. */
export const stoneItemId = <Element extends string>(element: Element) => `pedra-${element}` as const
