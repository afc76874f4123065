/** Loads every method, so that it is registered. */
import './account'
import './company'
import './invoices'
import './passengers'
import './payments'
import './policy'
