/** Loads every method, so that it is registered. */
import './account'
import './company'
import './expense'
import './flights'
import './invoices'
import './passengers'
import './payments'
import './policy'
