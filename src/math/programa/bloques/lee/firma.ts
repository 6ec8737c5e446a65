import { esNombre } from '../nombre';
import type { ArbolPrograma, Firma, Parametro } from '../tipos';
import { parteArriba } from './comillas';

/** The signature of a program that takes nothing, or whose own does not read. */
export const SIN_PARAMETROS: Firma = { lista: [], nombres: [], resto: null, clave: null, libre: false };

/** The items read so far: where the next one may stand depends on them. */
interface Leidos {
  lista: Parametro[];
  resto: string | null;
  clave: string | null;
}

function especial(leidos: Leidos, estrellas: string, nombre: string): Parametro {
  const tipo = estrellas === '**' ? 'clave' : 'resto';
  if (leidos[tipo] !== null) throw new Error(`Solo puede haber un «${estrellas}» en la firma.`);
  if (tipo === 'resto' && leidos.clave !== null) throw new Error(`«*${nombre}» va antes que «**${leidos.clave}».`);
  leidos[tipo] = nombre;
  return { nombre, tipo, defecto: null };
}

function normal({ lista, resto, clave }: Leidos, item: string): Parametro {
  const i = item.indexOf('=');
  const nombre = (i < 0 ? item : item.slice(0, i)).trim();
  const defecto = i < 0 ? null : item.slice(i + 1).trim();
  if (clave !== null) {
    throw new Error(`«${nombre}» va antes que «**${clave}»: los argumentos con nombre sueltos van al final.`);
  }
  if (i === 0) throw new Error(`Falta el nombre del parámetro delante de «${item}».`);
  if (defecto === '') throw new Error(`Falta el valor por defecto de «${nombre}» (después del =).`);
  if (resto === null && defecto === null && lista.some((p) => p.defecto !== null)) {
    throw new Error(
      `«${nombre}» no tiene valor por defecto y va detrás de uno que sí: los que tienen valor por defecto van al final (como en Python).`,
    );
  }
  return { nombre, tipo: 'normal', defecto, ...(resto === null ? {} : { soloNombre: true }) };
}

function compruebaNombres(nombres: string[]): void {
  for (const [i, nombre] of nombres.entries()) {
    if (!esNombre(nombre)) {
      throw new Error(`«${nombre}» no sirve como parámetro: letras, cifras y _, sin empezar por cifra.`);
    }
    if (nombres.indexOf(nombre) < i) throw new Error(`El parámetro «${nombre}» está dos veces.`);
  }
}

/** The parameters of a program, as in Python: x, n = 2, *datos, modo, **opciones. Throws what is wrong with them. */
export function leeFirma(params: readonly string[] | string): Firma {
  const items = typeof params === 'string' ? parteArriba(params, ',') : params;
  const leidos: Leidos = { lista: [], resto: null, clave: null };
  for (const item of items.map((p) => p.trim()).filter(Boolean)) {
    const [, estrellas, nombre] = /^(\*\*?)\s*([^\s*].*)$/.exec(item) ?? [];
    leidos.lista.push(estrellas && nombre ? especial(leidos, estrellas, nombre) : normal(leidos, item));
  }
  const nombres = leidos.lista.map((p) => p.nombre);
  compruebaNombres(nombres);
  return { ...leidos, nombres, libre: leidos.lista.some((p) => p.tipo !== 'normal' || p.defecto !== null) };
}

/** The signature, or an empty one when it does not read. */
export function firmaSegura(params: readonly string[]): Firma {
  try {
    return leeFirma(params);
  } catch {
    return SIN_PARAMETROS;
  }
}

const ESTRELLAS = { normal: '', resto: '*', clave: '**' };

const escrito = ({ nombre, tipo, defecto }: Parametro): string =>
  ESTRELLAS[tipo] + nombre + (defecto === null ? '' : ` = ${defecto}`);

function items(params: readonly string[]): string[] {
  try {
    return leeFirma(params).lista.map(escrito);
  } catch {
    return [...params];
  }
}

/** "f(x, n = 2, *datos)". */
export const firmaTexto = ({ nombre, params }: Pick<ArbolPrograma, 'nombre' | 'params'>): string =>
  `${nombre}(${items(params).join(', ')})`;
