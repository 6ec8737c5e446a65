/** Beyond this the coefficients of the polynomial have no right digit left, and only the wait grows. */
const PUNTOS_MAX = 300;

/** The pairs of points whose abscissas are the same but for rounding. */
function repetidas(xs: readonly number[]): string[] {
  const tallas = xs.filter((x) => x !== 0).map(Math.abs);
  // One abscissa beside 0 does not tell the scale of the data: it may be what rounding left of another 0.
  const escala = tallas.length > 1 ? Math.min(1, Math.max(...tallas)) : 1;
  return xs.flatMap((x, i) =>
    xs.slice(i + 1).flatMap((otra, k) => {
      const igual = Math.abs(x - otra) <= 1e-12 * Math.max(escala, Math.abs(x));
      return igual ? [`x = ${x} (puntos ${i + 1} y ${i + k + 2})`] : [];
    }),
  );
}

/** Throws the first thing that keeps a polynomial from passing through the points. */
export function valida(xs: readonly number[], ys: readonly number[]): void {
  if (!Array.isArray(xs) || !Array.isArray(ys)) {
    throw new Error('Hacen falta dos listas de números: las x y las y de los puntos.');
  }
  if (xs.length !== ys.length) {
    throw new Error(`Hay ${xs.length} valores de x y ${ys.length} de y: cada punto necesita los dos.`);
  }
  if (!xs.length) throw new Error('Hace falta al menos un punto.');
  if (xs.length > PUNTOS_MAX) {
    throw new Error(`Hay ${xs.length} puntos: un polinomio por más de ${PUNTOS_MAX} no se puede calcular bien.`);
  }
  for (const i of xs.keys()) {
    for (const [letra, v] of [['x', xs[i]] as const, ['y', ys[i]] as const]) {
      if (!Number.isFinite(v)) throw new Error(`La ${letra} del punto ${i + 1} no es un número finito.`);
    }
  }
  const lista = repetidas(xs);
  if (lista.length) {
    throw new Error(
      `Hay abscisas repetidas: ${lista.join(', ')}. Por dos puntos con la misma x no pasa ningún polinomio; ` +
        'cada x debe aparecer una sola vez.',
    );
  }
}
