/** Trains and the railway account. */
export interface TrainMethods {}
