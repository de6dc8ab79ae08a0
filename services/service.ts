import type { Routes } from './http'

/** One stand-in: what it answers, and how it forgets everything it was told. */
export interface Service {
  routes: Routes
  reset?: () => void
}
