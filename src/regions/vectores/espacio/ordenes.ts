import type { OperacionVector } from '../../../math/vectores/base/modelo';
import { avisa } from '../avisa';
import type { VistaEspacio } from './espacio';

/** The cross product that the bar speaks of: the last one. */
export const opCruz = ({ r }: VistaEspacio): OperacionVector | undefined =>
  r.modelo.operaciones.findLast((o) => o.tipo === 'cruz');

/** Swaps the factors. */
export function bxa(e: VistaEspacio): boolean {
  const { r } = e;
  const op = opCruz(e);
  if (!op) {
    avisa('No hay un producto cruz que invertir: añádalo con «Operar».', 'info');
    return false;
  }
  const [a, b, ...resto] = op.args as [string, string];
  const operaciones = r.modelo.operaciones.map((o) => (o === op ? { ...o, args: [b, a, ...resto] } : o));
  r.ponOperaciones(operaciones, 'Invertir el orden del producto cruz (b×a = −a×b)');
  avisa(
    'b×a = −(a×b): el paralelogramo es el mismo y la flecha apunta al otro lado. (Ctrl+Z lo devuelve.)',
    'info',
    4000,
  );
  return true;
}

const PASO = { ms: 40, crece: 0.12 };

/** Shows how the fingers go from one factor to the other, or hides it. */
export function manoDerecha(e: VistaEspacio): boolean {
  const op = opCruz(e);
  if (!op) {
    avisa('La mano derecha acompaña a un producto cruz: añádalo con «Operar».', 'info');
    return false;
  }
  const habia = e.mano.has(op.id);
  clearInterval(e.relojMano);
  e.mano.clear();
  if (!habia) {
    const crece = (): void => {
      const f = Math.min(1, (e.mano.get(op.id) ?? 0) + PASO.crece);
      e.mano.set(op.id, f);
      if (f === 1) clearInterval(e.relojMano);
      e.pinta();
    };
    e.relojMano = setInterval(crece, PASO.ms);
    crece();
  } else e.pinta();
  return true;
}
