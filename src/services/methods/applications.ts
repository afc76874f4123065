/** Business-trip applications and their approval. */
export interface ApplicationMethods {}
