const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[$&+,:;=?@#|'<>.^*()%!-]/]

/** How many kinds of characters a password holds, 0 to 4. */
export const getPasswordStrength = (password: string): number => kinds.filter((kind) => kind.test(password)).length
