/*
 * Keeps the recurring letter writers in one constant table, each with the name and the role a
 * letter is signed with, so that templates refer to a writer by key.
 */
import type { LetterSender } from './letter.ts'

/**
 * The satisfies check holds each entry to LetterSender but keeps the exact keys, so destructuring
 * a key that doesn't exist fails to compile instead of yielding undefined. Changing a name or role
 * here changes it in each letter built from that entry, while renaming a key means updating the
 * templates that pick it out.
 */
export const LETTER_SENDERS = {
  nilo: { sender: 'Nilo', role: 'O colecionador' },
  tobias: { sender: 'Tobias', role: 'Vendedor ambulante' },
  coruja: { sender: 'Sr. Coruja', role: 'Banqueiro e Prefeito' },
  amora: { sender: 'Dona Amora', role: 'Florista' },
  grifo: { sender: 'Professor Grifo', role: 'Estudioso de coisas antigas' },
  celeste: { sender: 'Dona Celeste', role: 'Aposentada da Rua das Hortênsias' },
  lino: { sender: 'Lino', role: 'Carteiro da vizinhança' },
  gelido: { sender: 'Seu Gélido', role: 'Sorveteiro' },
  bento: { sender: 'Bento', role: 'Garimpeiro' },
  rafaela: { sender: 'Dona Rafaela', role: 'Leiloeira' },
  barao: { sender: 'Barão Von Botão', role: 'Colecionador exigente' },
  zeca: { sender: 'Zeca Trocatudo', role: 'Negociante de feira' },
  bambu: { sender: 'Mestre Bambu', role: 'Treinador de mascotes' },
  lumi: { sender: 'Madame Lumi', role: 'Decoradora de interiores' },
  brava: { sender: 'Dona Brava', role: 'Organizadora do torneio do bairro' },
  ipe: { sender: 'Guarda Ipê', role: 'Guarda-florestal' },
  quindim: { sender: 'Professora Quindim', role: 'Escola de jogos de tabuleiro' },
  ze: { sender: 'Seu Zé do Rádio', role: 'Rádio Vizinhança AM' },
  bartolomeu: { sender: 'Seu Bartolomeu', role: 'Destinatário original (e muito dramático)' },
} as const satisfies Record<string, LetterSender>
