const par = (n: number): number[] => [n & 255, (n >> 8) & 255];

/** One order of a metafile with its numbers of 16 bits and whatever follows. */
export function orden(funcion: number, numeros: readonly number[], resto: readonly number[] = []): number[] {
  const datos = [...numeros.flatMap(par), ...resto, ...(resto.length % 2 ? [0] : [])];
  return [...par(3 + datos.length / 2), 0, 0, ...par(funcion), ...datos];
}

const ascii = (texto: string): number[] => [...texto].map((c) => c.charCodeAt(0));

export const fuente = (nombre: string, alto: number): number[] =>
  orden(0x02fb, [-alto, 0, 0, 0, 400, 0, 0, 0, 0], [...ascii(nombre), ...Array<number>(32 - nombre.length).fill(0)]);

/** Letters at a place, each with its advance. */
export const texto = (letras: string, x: number, y: number, avance = 100): number[] => [
  ...orden(
    0x0a32,
    [y, x, letras.length, 0],
    [...ascii(letras), ...(letras.length % 2 ? [0] : []), ...[...letras].flatMap(() => par(avance))],
  ),
];

/** A drawing of 1000 × 500 units, 480 in an inch, whose letters stand on their baseline. */
export const metarchivo = (...ordenes: number[][]): Uint8Array =>
  Uint8Array.from([
    ...[0xd7, 0xcd, 0xc6, 0x9a, 0, 0, ...[0, 0, 1000, 500, 480, 0, 0, 0].flatMap(par)],
    ...[1, 9, 0x300, 0, 0, 8, 0, 0, 0].flatMap(par),
    ...[orden(0x020b, [0, 0]), orden(0x020c, [500, 1000]), orden(0x012e, [24]), ...ordenes].flat(),
    ...orden(0, []),
  ]);
