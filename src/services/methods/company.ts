/** People, departments, roles, cost centres and documents of a company. */
export interface CompanyMethods {}
