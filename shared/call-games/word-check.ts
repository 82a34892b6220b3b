/*
 * Judges a spelling by running the normalised text through a lazy generator of findings. The first
 * reason ends the run and becomes the answer, while 'rare' only sets a flag and lets later rules
 * still refuse. Rules about single places read the word as typed; rules about consonant clusters
 * read a folded copy in which a digraph is one capital letter, which works because the word is in
 * lower case by then. The check of letters and length comes first, so the rules after it can rely
 * on a short word with at least one vowel.
 */
import { WORD_RULES } from './word.ts'

/** `rare`: possible, but an unusual spelling. */
export type WordCheck = { ok: false; why: string } | { ok: true; rare: boolean; word: string }

/**
 * Also pasted into character classes of regular expressions, so a character with a meaning there,
 * such as a hyphen, would change those patterns. The y counts as a vowel.
 */
const WORD_VOWELS = 'aeiouyáàâãéêíóôõúü'
const WORD_ACCENTED = /[áâãéêíóôõúü]/g
const WORD_ONSETS = words('bl br cl cr dr fl fr gl gr pl pr tr vr')
const WORD_CODAS = 'lrsmnxz'
/** Pairs of learned words, as in "apto" and "ritmo". */
const WORD_LEARNED_PAIRS = words('pt ct cç pç bt bs bj bd bm bn bv dj dm dv dq ft gm gn tm tn ps pn tl cn mn')
const WORD_NEVER_DOUBLED = 'hqjvxwyçk'
/**
 * Compared with folded clusters: "Cr" and "Cl" are the spellings "chr" and "chl".
 */
const RARE_STARTS = words('ps pn pt gn mn tm Cr Cl')

/** Two letters that are one consonant; a capital stands for them while clusters are judged. */
const DIGRAPHS = [
  ['ch', 'C'],
  ['lh', 'L'],
  ['nh', 'N'],
  ['rr', 'R'],
  ['ss', 'S'],
] as const

/**
 * Takes undefined so that callers may look past the end of the word; that counts as no vowel.
 */
const isVowel = (letter: string | undefined) => !!letter && WORD_VOWELS.includes(letter)
const isDigraph = (letter: string) => 'CLNRS'.includes(letter)

function words(list: string): ReadonlySet<string> {
  return new Set(list.split(' '))
}

/** What a rule says of a spelling: a reason against it, `rare`, or nothing. */
type Finding = { why: string } | 'rare' | null

/** Whether a text can be a Portuguese word at all. It knows spelling, not words; the server has the dictionary. */
export function checkWordPlausible(text: string): WordCheck {
  const word = text.trim().normalize('NFC').toLowerCase()
  let rare = false
  for (const finding of findings(word)) {
    if (finding === 'rare') rare = true
    else if (finding) return { ok: false, ...finding }
  }
  return { ok: true, rare, word }
}

/** The rules in the order in which they speak: the first reason is the one the player reads. */
function* findings(word: string): Generator<Finding> {
  yield checkLetters(word)
  if (/[kwy]/.test(word)) yield 'rare'
  if (word.includes('à')) yield { why: 'Essa palavra não existe' }
  // The cedilla isn't counted, so "ação" has one accent and stays ordinary.
  const accents: string[] = word.match(WORD_ACCENTED) ?? []
  if (accents.includes('ü') || accents.length >= 2) yield 'rare'
  for (let i = 0; i < word.length; i++) yield* checkPlace(word, i)
  yield checkVowelRuns(word)

  // "filho" becomes "fiLo" and "carro" becomes "caRo", so a digraph counts as one consonant.
  // Folding shortens the word, which is why the end is measured on the folded copy below.
  const folded = DIGRAPHS.reduce((result, [pair, capital]) => result.replaceAll(pair, capital), word)
  // Each match is a whole run of consonants. As the word has a vowel, a run at index 0 can't also
  // be the one at the end.
  for (const { 0: cluster, index } of folded.matchAll(new RegExp(`[^${WORD_VOWELS}]+`, 'g'))) {
    if (cluster.length >= 4) yield { why: 'Consoante demais seguida' }
    if (index === 0) yield checkStart(cluster)
    else if (index + cluster.length === folded.length) yield checkEnd(cluster)
    else yield checkInside(cluster)
  }
}

function checkLetters(word: string): Finding {
  const { LETTERS_MIN, LETTERS_MAX } = WORD_RULES
  if (!word) return { why: 'Escreva uma palavra' }
  if (/\s/.test(word)) return { why: 'Só uma palavra, sem espaço' }
  if (!/^[a-záàâãéêíóôõúüç]+$/.test(word)) return { why: 'Só letras: sem número, hífen ou símbolo' }
  // Composed letters take one unit each, so the length counts letters: "pão" is 3.
  if (word.length < LETTERS_MIN || word.length > LETTERS_MAX) {
    return { why: `A palavra precisa ter de ${LETTERS_MIN} a ${LETTERS_MAX} letras` }
  }
  return word.split('').some(isVowel) ? null : { why: 'Toda palavra tem vogal' }
}

/** What may stand at one place, given the letters after it. */
function* checkPlace(word: string, i: number): Generator<Finding> {
  const letter = word[i]!
  const next = word[i + 1]
  const first = i === 0
  if (letter === next && next === word[i + 2]) yield { why: 'Letra repetida três vezes seguidas' }
  // The u alone isn't enough: "quilo" passes because an i follows it, while "qero" fails at once.
  if (letter === 'q' && !(next === 'u' && isVowel(word[i + 2]))) {
    yield { why: 'No português o Q vem sempre com U e vogal' }
  }
  if (letter === 'ç' && (first || !next || !'aouãõáóú'.includes(next))) {
    yield { why: 'O Ç só vem antes de A, O ou U' }
  }
  // A nasal vowel may end the word or stand before an s or another vowel, as in "pão", but may not
  // open it.
  if ('ãõ'.includes(letter) && (first || (next && next !== 's' && !isVowel(next)))) {
    yield { why: 'O til não fica nesse lugar' }
  }
  if (letter === next) yield checkDoubled(letter, first, i + 2 === word.length)
  if (letter === 'h' && !(first ? isVowel(next) : 'cln'.includes(word[i - 1]!))) yield 'rare'
}

function checkDoubled(letter: string, first: boolean, last: boolean): Finding {
  if (WORD_NEVER_DOUBLED.includes(letter)) return { why: 'Essa letra nunca aparece dobrada' }
  if (letter === 'r' || letter === 's') {
    if (first) return { why: 'Nenhuma palavra começa com letra dobrada' }
    if (!last) return null
    return letter === 'r' ? { why: 'Nenhuma palavra termina em RR' } : 'rare'
  }
  // Past the start a doubled e or o is ordinary; other pairs that get here, such as the "bb" of
  // "abba", are rare.
  return 'eo'.includes(letter) && !first ? null : 'rare'
}

function checkVowelRuns(word: string): Finding {
  // Splitting at each consonant leaves the vowel runs, with empty strings between neighbouring
  // consonants that don't affect the maximum.
  const longest = Math.max(...word.split(new RegExp(`[^${WORD_VOWELS}]`)).map((run) => run.length))
  if (longest >= 5) return { why: 'Vogal demais seguida' }
  // A word made of vowels alone is rare even when its run is shorter than four.
  return longest === 4 || longest === word.length ? 'rare' : null
}

function checkStart(cluster: string): Finding {
  if (cluster === 'R' || cluster === 'S') return { why: 'Nenhuma palavra começa com letra dobrada' }
  if (cluster.length === 1) return cluster === 'L' || cluster === 'N' ? 'rare' : null
  if (WORD_ONSETS.has(cluster)) return null
  // Two letters are rare if they begin with s, as in "stop", or are listed; three need an s before
  // a regular onset. "tchau" folds to "tCau", and "tC" fits neither case.
  const rare =
    cluster.length === 2
      ? cluster.startsWith('s') || RARE_STARTS.has(cluster)
      : cluster.startsWith('s') && WORD_ONSETS.has(cluster.slice(1))
  return rare ? 'rare' : { why: 'Nenhuma palavra começa assim' }
}

function checkEnd(cluster: string): Finding {
  const refused = { why: 'Nenhuma palavra termina assim' }
  if (cluster.length === 1) {
    if (WORD_CODAS.includes(cluster)) return null
    return 'RCLNqçjv'.includes(cluster) ? refused : 'rare'
  }
  // One digraph is enough to refuse a final pair, while other pairs are rare except the "ns" of
  // "trens".
  if (cluster.length > 2 || cluster.split('').some(isDigraph)) return refused
  return cluster === 'ns' ? null : 'rare'
}

function checkInside(cluster: string): Finding {
  if (cluster.length === 1) return null
  const pair = judgePair(cluster[0]!, cluster[1]!)
  if (pair === 'bad') return { why: 'Essas letras não ficam juntas no português' }
  if (cluster.length === 2) return pair === 'rare' ? 'rare' : null
  // Three consonants are ordinary when the first can close a syllable and the other two can open
  // the next: "entre" splits into "n" and "tr".
  return WORD_CODAS.includes(cluster[0]!) && WORD_ONSETS.has(cluster.slice(1)) ? null : 'rare'
}

/**
 * The order of the tests decides: "mn" is found among the learned pairs before the rule for m
 * could call it rare, and "np" is refused before n passes as a usual syllable end.
 */
function judgePair(x: string, y: string): 'ok' | 'rare' | 'bad' {
  if (WORD_ONSETS.has(x + y) || WORD_LEARNED_PAIRS.has(x + y)) return 'ok'
  if (isDigraph(x)) return x === 'S' || x === 'R' ? 'rare' : 'bad'
  if (isDigraph(y)) return 'nr'.includes(x) && 'CLN'.includes(y) ? 'ok' : 'rare'
  if (x === 'n' && 'pb'.includes(y)) return 'bad'
  if (x === 'm') return 'pb'.includes(y) ? 'ok' : 'rare'
  return WORD_CODAS.includes(x) ? 'ok' : 'rare'
}
