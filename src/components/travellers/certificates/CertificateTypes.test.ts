/*
 * Checks which document CertificateTypes chooses as ticks change, and that it can load again after
 * a failure. Each model gets its own `getList`, so the replies are fixed here.
 */
import { expect, test } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import { CertificateTypes, numberFor } from './CertificateTypes'

const ProofTypes = [
  { TypeCode: 'ID', Name: '身份证' },
  { TypeCode: 'PP', Name: '护照' },
  { TypeCode: '12', Name: '台胞证' },
]
/**
 * This document has its type and number in `ProofType` and `Number`, the next one in `Name` and
 * `Value`. The 'old' here proves that `Number` goes before `Value`.
 */
const passport = { ProofType: 'PP', Number: 'E12345678', Value: 'old', EndDate: '2030-01-01' }
const identityCard = { Name: 'ID', Value: '310104199001012719' }
const own = [identityCard, passport]

test('travellers keep their own document of a type, and get an empty one of any other', async () => {
  const model = new CertificateTypes(9, passport, { getList: async () => answered({ ProofTypes }) })
  await model.load()
  expect(model.choose(own)).toEqual({ ...passport, CertificateName: '护照' })

  // A tick on another type replaces the first one. The traveller has no '12', so an empty document
  // is expected.
  model.tick({ TypeCode: '12', Name: '台胞证' })
  const empty = { Number: null, Value: null, EndDate: null }
  expect(model.choose(own)).toEqual({ CertificateName: '台胞证', Name: '12', ProofType: '12', ...empty })

  // The second tick on the same type takes it away.
  model.tick({ TypeCode: '12', Name: '台胞证' })
  expect(model.choose(own)).toBeUndefined()
  expect([numberFor(own, 'PP'), numberFor(own, 'ID'), numberFor(own, '12')]).toEqual([
    'E12345678',
    '310104199001012719',
    '',
  ])
})

test('a failed question can be asked again', async () => {
  // Handed out in order: the first load fails, the second gets the rows.
  const replies = [unreachable, answered({ ProofTypes })]
  const model = new CertificateTypes(8, null, { getList: async () => replies.shift() ?? unreachable })
  await model.load()
  expect([model.types.state, model.choose(own)]).toEqual(['failed', undefined])
  await model.load()
  expect([model.types.state, model.types.rows]).toEqual(['ready', ProofTypes])
})
