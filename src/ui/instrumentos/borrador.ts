import type { AlgunTrazo } from '../../core/ajenos';
import type { Documento } from '../../core/documento/tipos';
import type { P2 } from '../../kits/plano/tipos';
import { toca } from '../../math/dibujo/trazos';
import { DibujoRegion } from '../../regions/dibujo';

/** Half the width of the eraser. */
const RADIO = 12;

/** One sweep of the eraser. What it meets fades, and goes when it is lifted, all in one step. */
export class Borrado {
  private readonly papeles: DibujoRegion[];
  private readonly fuera = new Map<DibujoRegion, Set<AlgunTrazo>>();
  private ultimo: P2 | null = null;

  constructor(private readonly doc: Documento) {
    this.papeles = [...doc.regions.values()].filter((r): r is DibujoRegion => r instanceof DibujoRegion && !r.locked);
  }

  get n(): number {
    return [...this.fuera.values()].reduce((n, s) => n + s.size, 0);
  }

  /** Goes on to a point, over all that lies between. */
  pasa(p: P2): void {
    const [x0, y0] = this.ultimo ?? p;
    this.ultimo = p;
    const pasos = Math.max(1, Math.ceil(Math.hypot(p[0] - x0, p[1] - y0) / RADIO));
    for (let k = 1; k <= pasos; k++) this.toca([x0 + ((p[0] - x0) * k) / pasos, y0 + ((p[1] - y0) * k) / pasos]);
  }

  private toca([x, y]: P2): void {
    for (const r of this.papeles) {
      const suyos = this.fuera.get(r) ?? new Set();
      for (const t of r.trazos) {
        if (suyos.has(t) || !toca(t, [x - r.x, y - r.y], RADIO)) continue;
        this.fuera.set(r, suyos.add(t));
        r.atenua(t, true);
      }
    }
  }

  acaba(borra: boolean): void {
    for (const [r, suyos] of this.fuera) for (const t of suyos) r.atenua(t, false);
    if (!borra || this.fuera.size === 0) return;
    this.doc.history.batch('Borrar trazos', () => {
      for (const [r, suyos] of this.fuera) {
        if (this.doc.regions.get(r.id) !== r) continue;
        const indices = r.trazos.flatMap((t, i) => (suyos.has(t) ? [i] : []));
        r.quitaTrazos(indices, 'Borrar trazos');
      }
    });
  }
}
