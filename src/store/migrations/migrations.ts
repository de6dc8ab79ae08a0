import type { Migrations } from 'src/store/migrations/createMigrate'
import { steps0to53 } from 'src/store/migrations/steps0to53'
import { steps54to144 } from 'src/store/migrations/steps54to144'
import { steps145to235 } from 'src/store/migrations/steps145to235'

/**
 * The steps are history, and files on people's phones rely on each as it is, the odd ones too. So they
 * spell out their values and take none from a slice, and a new shape gets a new step and a new
 * `STATE_VERSION`.
 */
export const migrations: Migrations = { ...steps0to53, ...steps54to144, ...steps145to235 }
