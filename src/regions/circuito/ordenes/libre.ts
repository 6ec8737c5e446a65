import { esTipoPieza } from '../../../datos/piezas-circuito';
import type { P2 } from '../../../math/circuito/comun/tipos';
import { cerca, enCaja } from '../../../math/circuito/editor';
import { colocacion } from '../../../math/circuito/modelo';
import type { CircuitoRegion } from '../region';
import type { Herramienta } from '../tipos';
import { ponAnotacion } from './anotaciones';
import { agregaPieza } from './ediciones';

/** Around the middle of the canvas, nearest first. */
function* alrededor([x, y]: P2): Generator<P2> {
  for (let d = 0; d < 40; d += 2) {
    for (let i = -d; i <= d; i += 2) {
      yield [x + i, y - d];
      yield [x + i, y + d];
      yield [x - d, y + i];
      yield [x + d, y + i];
    }
  }
}

/** Puts what the tool holds where there is room, for who has no pointer; the arrow keys take it on from there. */
export function ponEnLibre(r: CircuitoRegion, t: Herramienta): void {
  const { modelo } = r;
  const libre = (p: P2): boolean =>
    !cerca(modelo, p, 2.5) && enCaja(modelo, [p[0] - 3, p[1] - 3, p[0] + 3, p[1] + 3]).length === 0;
  const centro = r.centro();
  const donde = [...alrededor(centro)].find(libre) ?? centro;
  if (esTipoPieza(t)) agregaPieza(r, t, ...colocacion(t, donde));
  else if (t !== 'sel' && t !== 'cable' && t !== 'borrar') ponAnotacion(r, t, donde);
  r.eligeHerramienta('sel');
}
