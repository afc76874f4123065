import dayjs from 'dayjs'
import { TEST_START } from '../standin/backend/data/demo'

/** When the world of every journey begins, whatever day it really is: count days from here. */
export const today = dayjs(TEST_START)
