import { motivoDe } from '../../../../kits/comun';
import { type Argumento, esLectura, type OpcionesOperacion } from './argumentos';
import { angulo, componentesEjes, cosenos, deModulo, direccion, proyeccion, unitario } from './medidas';
import { base, independencia, plano, rectaPlano } from './planos';
import { area, escalar, mixto, productoCruz, punto } from './productos';
import type { Salida } from './resultado';
import { equilibrante, sumaResta } from './suma';

type Entrada = (args: readonly Argumento[], op: OpcionesOperacion, avisos: string[]) => Salida;

const OPS = {
  suma: (args, op, avisos) => sumaResta(args, op, avisos, '+'),
  resta: (args, op, avisos) => sumaResta(args, op, avisos, '-'),
  equilibrante,
  escalar,
  punto,
  cruz: (args, op, avisos) => productoCruz(args, op, avisos, 'cruz'),
  momento: (args, op, avisos) => productoCruz(args, op, avisos, 'momento'),
  mixto,
  area,
  modulo: deModulo,
  unitario,
  direccion,
  cosenos,
  angulo,
  proyeccion,
  componentesEjes,
  independencia,
  base,
  plano,
  rectaPlano,
} satisfies Record<string, Entrada>;

export type OperacionMotor = keyof typeof OPS;

export type ResultadoDe<K extends OperacionMotor> = ReturnType<(typeof OPS)[K]> & {
  ok: true;
  tipo: K;
  error: null;
  avisos: string[];
};

export interface FallaOperacion {
  ok: false;
  tipo: string;
  error: string;
  avisos: string[];
  legible: '—';
  pasos: [];
}

/** Runs one operation, with its worked steps. Never throws. */
export function opera<K extends OperacionMotor>(
  tipo: K,
  args: readonly Argumento[] | Argumento,
  op: OpcionesOperacion = {},
): ResultadoDe<K> | FallaOperacion {
  const avisos: string[] = [];
  const lista = (Array.isArray(args) ? args : [args]) as readonly Argumento[];
  try {
    if (!Object.hasOwn(OPS, tipo)) throw new Error(`No sé hacer la operación «${tipo}» con vectores.`);
    const r: Salida = (OPS[tipo] as Entrada)(lista, op, avisos);
    const deLecturas = lista.flatMap((a) => (esLectura(a) ? a.avisos : []));
    const todos = [...new Set([...avisos, ...(r.avisos ?? []), ...deLecturas])];
    return { ...r, ok: true, tipo, error: null, avisos: todos } as ResultadoDe<K>;
  } catch (error) {
    const porque = motivoDe(error);
    return { ok: false, tipo, error: porque, avisos, legible: '—', pasos: [] };
  }
}
