// Lint rule: which room may import which. Relative paths and the '#' aliases are both resolved.
// A feature may use only earlier ones, and only through their doors.
import { readFileSync } from 'node:fs'
import { dirname, relative, resolve, sep } from 'node:path'

const root = resolve(import.meta.dirname, '..')
/** With slashes, on Windows too. */
const place = (path) => relative(root, path).replaceAll(sep, '/')
const { imports } = JSON.parse(readFileSync(`${root}/package.json`, 'utf8'))

/** In the order in which they may use one another. */
const FEATURES = ['call', 'chat', 'activities', 'stages', 'party', 'overlay', 'pet', 'casino', 'worlds']
/** The pet's world and widgets have doors of their own, for what only lazily loaded screens need. */
const doors = (names) =>
  names.length ? String.raw`|renderer/features/(${names.join('|')})/((world|widgets)/)?index\.tsx?$` : ''

// [the importing file's own room, what else it may import, its only packages]; the first match wins.
const RULES = [
  [/^shared\//, /^$/, /^zod(\/|$)/],
  [/^procedural-animals\//, /^$/, /^three(\/|$)/],
  [/^src\/(main|preload)\//, /^shared\//],
  [/^src\/devshell\//, /^src\/preload\/|^shared\//],
  [/^dev-server\//, /^shared\//],
  [/^renderer\/core\//, /^shared\//],
  [/^renderer\/art\//, /^shared\//],
  ...FEATURES.map((name, at) => [
    RegExp(`^renderer/features/${name}/`),
    RegExp(
      String.raw`^(shared/|renderer/(core|art)/|procedural-animals/index\.ts$${doors(FEATURES.slice(0, at))})`,
    ),
  ]),
  [/^renderer\/shell\//, RegExp(`^(shared/|renderer/(core|art)/${doors(FEATURES)})`)],
  [
    /^renderer\/[^/]+$/,
    /^(shared\/|renderer\/(core|shell)\/|renderer\/[^/]+$|renderer\/features\/[^/]+\/(index|register)\.tsx?$)/,
  ],
]

function create(context) {
  const file = place(context.filename)
  const rule = RULES.find(([room]) => room.test(file))
  if (!rule && file.startsWith('renderer/')) {
    const message = 'This folder has no place among the rooms: give it one in tools/boundaries.js'
    return { Program: (node) => context.report({ node, message }) }
  }
  if (!rule || /\.test\.tsx?$/.test(file)) return {}
  const [room, others, packages = /./] = rule
  const own = room.exec(file)[0]
  const check = ({ source }) => {
    if (typeof source?.value !== 'string') return
    const path = source.value.split('?')[0]
    const alias = Object.keys(imports).find((key) => path.startsWith(key.slice(0, -1)))
    const to = alias
      ? place(resolve(root, imports[alias].slice(0, -1) + path.slice(alias.length - 1)))
      : path.startsWith('.') && place(resolve(dirname(context.filename), path))
    if (to ? to.startsWith(own) || others.test(to) : packages.test(path)) return
    context.report({
      node: source,
      message: `${own} may not import ${to || path}. An earlier feature is used through its index.ts; what both need moves to a room above them`,
    })
  }
  return {
    ImportDeclaration: check,
    ImportExpression: check,
    ExportNamedDeclaration: check,
    ExportAllDeclaration: check,
  }
}

export default { meta: { name: 'project' }, rules: { boundaries: { create } } }
