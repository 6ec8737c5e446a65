const IDENTIFICADOR = /[\p{L}_][\p{L}\p{N}_]*/gu;
const SOLO_IDENTIFICADOR = /^[\p{L}_][\p{L}\p{N}_]*$/u;
const SOLO_NUMERO = /^\d+(?:\.\d+)?$/;

/** The formula with whole identifiers replaced: the x inside "exp" stays. */
export function sustituyeVars(texto: string | undefined, mapa: Readonly<Record<string, string>>): string {
  const nombres = new Map(Object.entries(mapa));
  const esFactor = (antes: string): boolean =>
    /[\d.)]$/.test(antes) || nombres.has(antes.match(/[\p{L}_][\p{L}\p{N}_]*$/u)?.[0] ?? '');
  return (texto ?? '').replace(IDENTIFICADOR, (nombre, lugar: number, entero: string) => {
    const valor = nombres.get(nombre);
    if (valor === undefined) return nombre;
    if (SOLO_IDENTIFICADOR.test(valor)) return valor;
    // 2x with x = 1 is 2*1, not 21; nor is y x the same as y 1.
    const por = esFactor(entero.slice(0, lugar).trimEnd()) ? '*' : '';
    return por + (SOLO_NUMERO.test(valor) ? valor : `(${valor})`);
  });
}

/** A 1 that is a number of its own, and no exponent. */
const UNO = String.raw`(?<![\p{L}\p{N}_.])(?<!\^\s*[-+]?\s*)1`;
const OCIOSOS: [RegExp, string][] = [
  // 1^n
  [
    new RegExp(String.raw`${UNO}\s*\^\s*(?:[-+]?\d+(?:\.\d+)?(?:[eE][-+]?\d+)?(?![\p{L}\p{N}_.])|\([^()]*\))`, 'gu'),
    '1',
  ],
  // 1*a; after "/" it stays, since a/1*b is no a/b
  [new RegExp(String.raw`(?<![)/]\s*)${UNO}\s*\*\s*`, 'gu'), ''],
  // a*1 and a/1
  [/\s*[*/]\s*1(?![\p{L}\p{N}_.(]|\s*\^)/gu, ''],
];

/** The formula without the ones that change nothing, as it would stand on a blackboard. */
export function sinUnos(texto: string | undefined): string {
  let t = texto ?? '';
  for (let antes = ''; antes !== t; ) {
    antes = t;
    for (const [patron, nuevo] of OCIOSOS) t = t.replace(patron, nuevo);
  }
  return t.trim() || '1';
}

export interface Reducida {
  /** M(1, u) and N(1, u) as substituted, and the same without idle ones. */
  M1: string;
  N1: string;
  M1s: string;
  N1s: string;
  ecuacion: string;
}

/** The separable equation that y = u·x makes of a homogeneous M dx + N dy = 0. */
export function reducidaHomogenea(M: string, N: string): Reducida {
  const [M1, N1] = [M, N].map((t) => sustituyeVars(t, { x: '1', y: 'u' })) as [string, string];
  const [M1s, N1s] = [sinUnos(M1), sinUnos(N1)];
  const factor = /^[\p{L}\p{N}_.]+$/u.test(N1s) ? N1s : `(${N1s})`;
  return { M1, N1, M1s, N1s, ecuacion: `dx/x = -${factor} du / (${M1s} + u*${factor})` };
}
