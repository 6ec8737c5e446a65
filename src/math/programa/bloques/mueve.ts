import { cuerposDe, plantilla } from './arbol';
import { TIPOS } from './tarjetas';
import type { ArbolPrograma, NodoPrograma } from './tipos';

/** Blocks inside each other: beyond these the reader of sheets would drop the program. */
export const MAX_NIVELES = 40;

export interface Lugar {
  /** The list that holds the block, and its place there. */
  lista: NodoPrograma[];
  i: number;
  /** The block that owns that list; null in the program's own body. */
  dueno: NodoPrograma | null;
  listaDueno: NodoPrograma[] | null;
  iDueno: number;
}

function busca(lista: NodoPrograma[], id: string, arriba: Omit<Lugar, 'lista' | 'i'>): Lugar | null {
  for (const [i, nodo] of lista.entries()) {
    if (nodo.id === id) return { lista, i, ...arriba };
    for (const cuerpo of cuerposDe(nodo)) {
      const lugar = busca(cuerpo, id, { dueno: nodo, listaDueno: lista, iDueno: i });
      if (lugar) return lugar;
    }
  }
  return null;
}

/** Where a block stands. Branches and cases are no blocks. */
export const ubica = (prog: Pick<ArbolPrograma, 'cuerpo'>, id: string): Lugar | null =>
  busca(prog.cuerpo, id, { dueno: null, listaDueno: null, iDueno: -1 });

const alto = (nodo: NodoPrograma): number => 1 + Math.max(0, ...cuerposDe(nodo).flatMap((c) => c.map(alto)));

function nivel(cuerpo: NodoPrograma[], lista: NodoPrograma[]): number {
  if (cuerpo === lista) return 0;
  for (const interior of cuerpo.flatMap(cuerposDe)) {
    const n = nivel(interior, lista);
    if (n >= 0) return n + 1;
  }
  return -1;
}

export type Respuesta = { ok: true } | { ok: false; motivo: string };

const no = (motivo: string): Respuesta => ({ ok: false, motivo });

/** Whether a list of the program can take a block without too many inside each other. */
export const cabe = (prog: Pick<ArbolPrograma, 'cuerpo'>, lista: NodoPrograma[], nodo: NodoPrograma): Respuesta =>
  nivel(prog.cuerpo, lista) + alto(nodo) <= MAX_NIVELES
    ? { ok: true }
    : no(
        `Ya hay ${MAX_NIVELES} bloques uno dentro de otro, y más no caben: pasa una parte a un bloque «función» y llámala desde aquí.`,
      );

const SIN_COMILLAS: Partial<Record<NodoPrograma['t'], string>> = { linea: 'un renglón', nota: 'una nota' };
const corto = ({ t }: NodoPrograma): string => SIN_COMILLAS[t] ?? `un «${TIPOS[t].nombre}»`;

function cambia({ lista, i }: Lugar, con: number): Respuesta {
  [lista[i], lista[con]] = [lista[con]!, lista[i]!];
  return { ok: true };
}

/** Takes the block out of its list, which never stays empty. */
function saca({ lista, i }: Lugar): NodoPrograma {
  const [nodo] = lista.splice(i, 1);
  if (!lista.length) lista.push(plantilla('linea'));
  return nodo!;
}

const enBlanco = (lista: NodoPrograma[]): boolean =>
  lista.length === 1 && lista[0]!.t === 'linea' && !lista[0]!.txt.trim();

function mete(prog: ArbolPrograma, lugar: Lugar): Respuesta {
  const nodo = lugar.lista[lugar.i]!;
  const encima = lugar.lista[lugar.i - 1];
  if (!encima) {
    return no(
      `Para meter ${corto(nodo)} hace falta un bloque justo ENCIMA que lo reciba (un si, un ciclo, un según…).`,
    );
  }
  // The last body, as indenting the line would do.
  const cuerpo = cuerposDe(encima).at(-1);
  if (!cuerpo) {
    return no(
      `El de arriba es ${corto(encima)}: no tiene cuerpo donde meter nada. Debe ser un si, un ciclo, un según o una función.`,
    );
  }
  const hay = cabe(prog, cuerpo, nodo);
  if (!hay.ok) return hay;
  if (enBlanco(cuerpo)) cuerpo.pop();
  cuerpo.push(saca(lugar));
  return hay;
}

type Movimiento = (prog: ArbolPrograma, lugar: Lugar) => Respuesta;

const MOVIMIENTOS = {
  subir: (_, lugar) =>
    lugar.i ? cambia(lugar, lugar.i - 1) : no('Ya es el primero de su lista (para sacarlo del bloque, usa ←).'),
  bajar: (_, lugar) =>
    lugar.i < lugar.lista.length - 1
      ? cambia(lugar, lugar.i + 1)
      : no('Ya es el último de su lista (para sacarlo del bloque, usa ←).'),
  meter: mete,
  sacar(_, lugar) {
    if (!lugar.listaDueno) return no('Ya está en el nivel de fuera del programa: no hay de dónde sacarlo.');
    lugar.listaDueno.splice(lugar.iDueno + 1, 0, saca(lugar));
    return { ok: true };
  },
} satisfies Record<string, Movimiento>;

export type Como = keyof typeof MOVIMIENTOS;

/** Moves a block one place, into the block above it or out of its owner. A refusal changes nothing. */
export function mueve(prog: ArbolPrograma, id: string, como: Como): Respuesta {
  const lugar = ubica(prog, id);
  if (!lugar) return no('No encuentro ese bloque.');
  if (!Object.hasOwn(MOVIMIENTOS, como)) return no(`No sé mover así: ${como}`);
  return MOVIMIENTOS[como](prog, lugar);
}
