/** Loads every method, so that it is registered. */
import './account'
