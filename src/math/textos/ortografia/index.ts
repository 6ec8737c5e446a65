import { registra } from '../../../torv';
import { unidadExponente, unidadNombre, unidadPunto, unidadSimbolo } from './ciencia';
import { palabras } from './diccionario';
import { citas, OBJ } from './letras';
import { numeroUnidad, por, porcentaje, potencia } from './normas';
import { interrogativo, mayusculaFecha } from './palabras-es';
import { apertura, dobleEspacio, espacioAntes, espacioDespues, espacioSigno, repetida } from './puntuacion';
import type { Hallazgo, Nivel, Regla } from './tipos';

export type { Palabra } from './diccionario';
export type { Hallazgo, Nivel, Sugerencia } from './tipos';

const REGLAS: readonly Regla[] = [
  { id: 'repetida', nivel: 'error', busca: repetida, enCitas: true },
  { id: 'espacio-antes', nivel: 'error', busca: espacioAntes },
  { id: 'espacio-despues', nivel: 'error', busca: espacioDespues },
  { id: 'doble-espacio', nivel: 'error', busca: dobleEspacio, enCitas: true },
  { id: 'apertura', nivel: 'error', busca: apertura, enCitas: true },
  { id: 'espacio-signo', nivel: 'error', busca: espacioSigno, enCitas: true },
  { id: 'interrogativo', nivel: 'error', busca: interrogativo, enCitas: true },
  { id: 'mayuscula-fecha', nivel: 'error', busca: mayusculaFecha },
  { id: 'unidad-simbolo', nivel: 'ciencia', busca: unidadSimbolo },
  { id: 'unidad-nombre', nivel: 'ciencia', busca: unidadNombre },
  { id: 'unidad-exponente', nivel: 'ciencia', busca: unidadExponente },
  { id: 'unidad-punto', nivel: 'ciencia', busca: unidadPunto },
  { id: 'numero-unidad', nivel: 'norma', busca: numeroUnidad },
  { id: 'porcentaje', nivel: 'norma', busca: porcentaje },
  { id: 'por', nivel: 'norma', busca: por },
  { id: 'potencia', nivel: 'norma', busca: potencia },
];

const PESO: Readonly<Record<Nivel, number>> = { error: 0, ciencia: 1, norma: 2 };

/** Whether a change can be made in this text: it stays in its line and touches nothing that is no text. */
function cambioSeguro(t: string, { a, b, por: nuevo }: { a: number; b: number; por: string }): boolean {
  return a >= 0 && a <= b && b <= t.length && !new RegExp(`[${OBJ}\n]`).test(t.slice(a, b) + nuevo);
}

function aplica(regla: Regla, t: string, citados: [number, number][]): Hallazgo[] {
  try {
    return Array.from(regla.busca(t), (h) => ({ ...h, regla: regla.id, nivel: regla.nivel })).filter(
      (h) =>
        h.sugerencias.every((s) => cambioSeguro(t, s)) &&
        (regla.enCitas || !citados.some(([a, b]) => h.a >= a && h.a < b)),
    );
  } catch (error) {
    // one broken rule never stops the others
    console.error('regla de ortografía', regla.id, error);
    return [];
  }
}

export interface OpcionesRevision {
  /** False leaves out what is only recommended. */
  normas?: boolean;
  /** Only these rules. */
  reglas?: readonly string[];
}

/** What the rules find in a text, in order; of two findings in one place the first, the more serious, the longer. */
function revisa(texto: string | null | undefined, { normas = true, reglas }: OpcionesRevision = {}): Hallazgo[] {
  const t = texto ?? '';
  const citados = citas(t);
  const hallazgos = REGLAS.filter((r) => (normas || r.nivel !== 'norma') && (reglas?.includes(r.id) ?? true))
    .flatMap((r) => aplica(r, t, citados))
    .toSorted((x, y) => x.a - y.a || PESO[x.nivel] - PESO[y.nivel] || y.b - x.b);
  let hasta = -1;
  return hallazgos.filter(({ a, b }) => {
    if (a < hasta) return false;
    hasta = Math.max(b, a + 1);
    return true;
  });
}

/** Rules of Spanish and of scientific writing for plain text; U+FFFC stands for what is no text. */
export const Ortografia = { revisa, palabras, cambioSeguro };

declare module '../../../torv' {
  interface Modulos {
    Ortografia: typeof Ortografia;
  }
}
registra('Ortografia', Ortografia);
