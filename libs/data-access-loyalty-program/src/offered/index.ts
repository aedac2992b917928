export * from './benefit-sections';
export * from './solitics-cooldown';
