import './settings.ts'
