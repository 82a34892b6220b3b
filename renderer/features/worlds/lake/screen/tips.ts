/** For who waits for the valley. */
export const LAKE_TIPS = [
  'Segure o clique na água por 1 segundo para lançar. O mouse escolhe a direção; a força, a distância.',
  'Q e E giram a câmera. Arrastar o chão com o mouse também gira.',
  'O botão direito recolhe a linha (e devolve a isca, se nada mordeu).',
  'Cada lugar tem peixes próprios. O guia dos peixes, no atril ao lado da barraca da Dona Cida, conta onde cada um mora.',
  'No Brejo Sombrio chove mais, e tem peixe que só aparece na chuva.',
  'A lava da Caldeira derrete a linha de qualquer vara, menos a das Almas (à venda com a Dona Cida).',
  'Dona Cida fica na barraca da entrada: vara, isca, balde e os peixes do dia pagando mais.',
  'Nos buracos no gelo o lançamento é curto: o alvo mostra onde a boia vai cair.',
  'Peixe especial mora num lugar só e aparece pouco. Paciência de pescador.',
  'Alvo vermelho é terra firme: ali a boia não vale.',
  'Enter abre o chat do lago.',
  'Computador sofrendo? Troque os gráficos pelo botão no canto da tela (ou em Configurações, Aparência).',
]
