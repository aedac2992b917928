/** Into a competition, into a duel, or into a competition again. */
export type Way = 'join' | 'match' | 'buyInAgain';
