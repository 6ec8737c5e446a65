/** What the window's foot says with so many regions on the sheet. */
export const estado = (n: number): string =>
  n
    ? `Pág. 1   —   ${n} ${n === 1 ? 'región' : 'regiones'}   Sin archivo · autoguardado hace un momento`
    : 'Pág. 1   —   Hoja en blanco';
