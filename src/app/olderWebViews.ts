// What the client and its libraries use and the oldest web view that it is built for lacks.

function supply(owner: object, name: string, value: unknown): void {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

function at(this: ArrayLike<unknown>, index: number): unknown {
  return this[index < 0 ? this.length + index : index]
}

function findLast<T>(this: T[], accepts: (entry: T) => unknown): T | undefined {
  return this.filter(accepts).pop()
}

supply(Array.prototype, 'at', at)
supply(Array.prototype, 'findLast', findLast)
supply(String.prototype, 'at', at)
supply(Object, 'hasOwn', (record: object, key: PropertyKey) => !!Object.getOwnPropertyDescriptor(record, key))
