/** So many of something: 1 cifra, 2 cifras. */
export const conPlural = (n: number, uno: string, varios = `${uno}s`): string => `${n} ${n === 1 ? uno : varios}`;
