/*
 * Sets the clock as soon as it is imported.
 */
import { setOwnClock } from './clock'

setOwnClock()
