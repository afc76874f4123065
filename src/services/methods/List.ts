/** A list in an answer: the backend sends an empty one as null. What cannot be empty, such as a flight's legs, is an array. */
export type List<T> = T[] | null

/** The type of a record whose lists are all in place: none of them is null. */
export type WithLists<T> = [T] extends [List<infer Row>]
  ? [T] extends [null]
    ? T
    : WithLists<Row>[]
  : T extends object
    ? { [K in keyof T]: WithLists<T[K]> }
    : T
