import { esObjeto } from '../../../core/hoja/copia';

const VALIDO = /^[A-Za-z][\w-]{0,31}$/;

export const esId = (v: unknown): v is string => typeof v === 'string' && VALIDO.test(v);

/** The letter followed by the smallest number that is not taken. */
export function idLibre(letra: string, tomados: ReadonlySet<unknown>): string {
  let n = 1;
  while (tomados.has(`${letra}${n}`)) n++;
  return `${letra}${n}`;
}

/** Hands out ids so that none repeats, and none goes to another element than the one that brought it. */
export function repartidor(listas: readonly unknown[][]): (e: unknown, letra: string) => string {
  const idDe = (e: unknown): unknown => (esObjeto(e) ? e.id : undefined);
  const traidos = new Set(listas.flatMap((l) => l.map(idDe)));
  const dados = new Set<string>();
  return (e, letra) => {
    const suyo = idDe(e);
    const id = esId(suyo) && !dados.has(suyo) ? suyo : idLibre(letra, traidos);
    dados.add(id);
    traidos.add(id);
    return id;
  };
}
