/** `LoginModeID`: what kind of name somebody signs in with. */
export const LoginBy = { Email: 1, Mobile: 2, Name: 3 } as const

/** `CompanyApproveTypeID` of a company that still works with the older applications. */
export const OLDER_APPLICATIONS = 2
