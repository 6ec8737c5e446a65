import { pelado } from '../../../core/comun/texto';
import { Document } from '../../../core/documento';
import { TORV } from '../../../torv';
import { AREAS, DE_GRAFICAS } from './areas';
import { GRAFICAS } from './areas/graficas';
import { canonico, ficha } from './ficha';
import type { FichaComando } from './tipos';

/** What is typed in a formula. */
const ESCRIBIBLES: readonly FichaComando[] = AREAS.flatMap(({ id, filas }) => filas.map((fila) => ficha(id, fila)));

const LINEAS: readonly FichaComando[] = GRAFICAS.map(([n, linea, rot, desc, mas]) => ({
  n,
  area: DE_GRAFICAS,
  tipo: 'grafica',
  rot,
  desc,
  tex: linea,
  ej: linea,
  sintaxis: [linea],
  ojo: mas?.ojo ?? '',
  alias: mas?.alias ?? '',
  relleno: '',
}));

/** The operations of the side panel, as their own catalogue describes them. */
function operaciones(): FichaComando[] {
  const { Operaciones } = TORV;
  if (!Operaciones) return [];
  return AREAS.flatMap(({ id, operaciones: areas }) =>
    areas.flatMap((area) =>
      Operaciones.lista(area).map((o) => ({
        n: o.id,
        area: id,
        tipo: 'panel' as const,
        rot: o.nombre,
        desc: o.descripcion,
        tex: '',
        ej: '',
        sintaxis: [],
        ojo: '',
        alias: o.alias ?? '',
        relleno: '',
      })),
    ),
  );
}

let completa: { conGraficas: boolean; operaciones: unknown; lista: readonly FichaComando[] } | null = null;

/**
 * Every card that can be used in this page. Plots and panel operations belong to modules that may be missing or come
 * later.
 */
export function lista(): readonly FichaComando[] {
  const conGraficas = Document.hay('plot');
  if (completa?.conGraficas !== conGraficas || completa.operaciones !== TORV.Operaciones) {
    const todas = [...ESCRIBIBLES, ...(conGraficas ? LINEAS : []), ...operaciones()];
    const enOrden = AREAS.flatMap(({ id }) => todas.filter((f) => f.area === id));
    completa = { conGraficas, operaciones: TORV.Operaciones, lista: enOrden };
  }
  return completa.lista;
}

export const escribibles = (): readonly FichaComando[] => ESCRIBIBLES;

/** What the sheet computes without the algebra engine, under each of its written names. */
export const AL_INSTANTE: ReadonlySet<string> = new Set(
  ESCRIBIBLES.filter((f) => f.tipo === 'funcion').flatMap((f) => [
    f.n,
    ...f.alias.split(' ').filter((otro) => canonico(otro) === canonico(f.n) && !esOtra(otro)),
  ]),
);

/** A name that is the card of a command: solve is the system A·x = b only under its other name. */
function esOtra(nombre: string): boolean {
  return ESCRIBIBLES.some((f) => f.n === nombre && f.tipo === 'comando');
}

const palabras = (f: FichaComando): string[] => f.alias.split(' ').filter(Boolean);

/** The card of a name as written: its own, that of the function it means, or the one that lists it. */
export function porNombre(nombre: string): FichaComando | null {
  const todas = lista();
  const bajo = nombre.toLowerCase();
  const pruebas: ((f: FichaComando) => boolean)[] = [
    (f) => f.n === nombre,
    (f) => canonico(f.n) === canonico(nombre),
    (f) => f.n.toLowerCase() === bajo,
    (f) => palabras(f).includes(nombre),
  ];
  for (const prueba of pruebas) {
    const hallada = todas.find(prueba);
    if (hallada) return hallada;
  }
  return null;
}

const alfabeto = new Intl.Collator('es');
const porLargo = (a: FichaComando, b: FichaComando): number => a.n.length - b.n.length || alfabeto.compare(a.n, b.n);

/** The functions and commands whose name begins with the letters, then those with another name that does. */
export function empiezanPor(letras: string): FichaComando[] {
  const q = letras.toLowerCase();
  if (!q) return [];
  const empieza = (nombre: string): boolean => nombre.toLowerCase().startsWith(q);
  const porSuNombre = ESCRIBIBLES.filter((f) => empieza(f.n));
  const porOtro = ESCRIBIBLES.filter((f) => !empieza(f.n) && palabras(f).some(empieza));
  return [...porSuNombre.sort(porLargo), ...porOtro.sort(porLargo)];
}

const buscables = new WeakMap<FichaComando, string>();

function buscable(f: FichaComando): string {
  const guardado = buscables.get(f);
  if (guardado !== undefined) return guardado;
  const texto = pelado(`${f.n} ${f.rot} ${f.alias} ${f.desc}`);
  buscables.set(f, texto);
  return texto;
}

/** The cards that hold every word of the query; all of them when it is empty. */
export function busca(consulta: string): FichaComando[] {
  const palabrasDe = pelado(consulta).split(/\s+/).filter(Boolean);
  return lista().filter((f) => palabrasDe.every((p) => buscable(f).includes(p)));
}
