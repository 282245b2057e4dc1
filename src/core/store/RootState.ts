/**
 * Everything in the store. Each slice adds its own line, beside its reducer, so that every layer
 * knows the type without importing a feature.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the slices fill it
export interface RootState {}
