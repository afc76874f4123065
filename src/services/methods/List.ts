/** A list in an answer: the backend sends an empty one as null. */
export type List<T> = T[] | null
