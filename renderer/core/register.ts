import './alerts/register.ts'
import './entities/events.ts'
import './session/events.ts'
import './sound/register.ts'
