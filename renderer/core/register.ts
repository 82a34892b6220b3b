import './entities/events.ts'
import './session/events.ts'
