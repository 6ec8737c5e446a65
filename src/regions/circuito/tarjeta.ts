/*
 * Describes the circuit region to the document: its ribbon entry, and a short name with a longer
 * text drawn from its parts, which are filtered first because they arrive untyped.
 */
import type { Tarjeta } from '../../core/documento';

type Registro = Record<string, unknown>;

const piezasDe = (v: unknown): Registro[] => (Array.isArray(v) ? v.filter((p) => p && typeof p === 'object') : []);

export const tarjeta: Tarjeta = {
  nombre: 'circuito',
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 20,
      svg: 'circuito',
      label: 'Circuito',
      title: 'Un circuito eléctrico que se calcula solo',
      alias: 'resistencias pila eléctrico',
    },
  ],
  dice({ piezas }) {
    const suyas = piezasDe(piezas).map((p) => [String(p.rotulo ?? ''), String(p.valor ?? '')] as const);
    const rotulos = suyas.flatMap(([r]) => (r ? [r.replaceAll('_', '')] : []));
    // Labels «R_1» and «C_2» give «R1, C2»; with no labelled part the name falls back to
    // «circuito».
    return [rotulos.slice(0, 6).join(', ') || 'circuito', suyas.map((s) => s.join(' ')).join(' ')];
  },
};
