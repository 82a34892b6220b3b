/** Loaded first, lets a program start the engine here as if it were one itself, which on Windows no script is. */
const processes = require('node:child_process')
const { syncBuiltinESMExports } = require('node:module')

const { spawn } = processes
processes.spawn = (program, args, options) =>
  program.endsWith('.mjs')
    ? spawn(process.execPath, [program, ...args], options)
    : spawn(program, args, options)
syncBuiltinESMExports()
