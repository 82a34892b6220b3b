export const BANKER_QUOTES = [
  'Bem-vindo ao meu banco! Aqui o dinheiro dorme tranquilo.',
  'Um bom investimento é um mascote bem alimentado.',
  'Não posso dizer quanto tem no cofre, mas olhe lá no fundo…',
  'Apostar com juízo, meu caro. A casa sempre agradece.',
  'Já falou com a leiloeira? Ela adora um bom negócio.',
  'A Madame Solange vende coisas inúteis por uma fortuna. Adoro essa mulher.',
]

export const BANKER_CRISIS_QUOTES = [
  'SOCORRO! O cofre secou! Estamos falindo!',
  'Tivemos que subir todos os preços e taxas em 20% para a casa não quebrar!',
  'Não conte pra ninguém, mas as reservas despencaram... é crise geral!',
  'Pelo amor das penas! Alguém faça uma doação ou perca no cassino!',
  'Nunca vi uma crise dessas! Segurem suas moedas!',
]

export const TOO_FAR = 'Muito longe pra falar com ele.'
