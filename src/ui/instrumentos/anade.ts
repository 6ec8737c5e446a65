import type { TrazoNuevo } from '../../core/ajenos';
import type { Region } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { cajaDe, limpiaLista, MAX_TRAZOS, MIN_PAPEL, mueve, PAD } from '../../math/dibujo/trazos';
import { DibujoRegion } from '../../regions/dibujo';

/** The drawing that takes the next strokes. */
export class Destino {
  private id: string | null = null;

  constructor(private readonly app: ServiciosApp) {}

  /**
   * The one that is chosen, alone: what is drawn in it shall move with it. Else the one that was drawn on last, while it is
   * there. A locked one takes nothing.
   */
  region(): DibujoRegion | null {
    const sirve = (r: Region | undefined): r is DibujoRegion => r instanceof DibujoRegion && !r.locked;
    const { doc } = this.app;
    const ultima = this.id === null ? undefined : doc.regions.get(this.id);
    const elegidas = doc.selected();
    const sola = elegidas.length === 1 ? elegidas[0] : undefined;
    const r = [sola, ultima, ...elegidas].find(sirve) ?? null;
    this.id = r?.id ?? null;
    return r;
  }

  olvida(): void {
    this.id = null;
  }

  /**
   * Writes strokes, as one step: into the drawing in use, or into a new one around them. `holgura`: how large a new one is
   * at least, with the strokes in its middle.
   */
  anade(
    nuevos: readonly TrazoNuevo[],
    etiqueta = 'Dibujar',
    enNuevo = false,
    holgura?: { w: number; h: number },
  ): DibujoRegion | null {
    const trazos = limpiaLista(nuevos);
    const caja = cajaDe(trazos);
    if (!caja) return null;
    const destino = enNuevo ? null : this.region();
    if (destino && destino.trazos.length + trazos.length <= MAX_TRAZOS) {
      return destino.anadeTrazos(trazos, etiqueta) ? destino : null;
    }
    const [x0, y0, x1, y1] = caja;
    const sobra = (largo: number, minimo = 0): number => Math.max(0, (minimo - largo - 2 * PAD) / 2);
    const [hw, hh] = [sobra(x1 - x0, holgura?.w), sobra(y1 - y0, holgura?.h)];
    const x = Math.max(0, Math.round(x0 - PAD - hw));
    const y = Math.max(0, Math.round(y0 - PAD - hh));
    const registro = {
      ...{ type: 'dibujo', x, y },
      w: Math.max(MIN_PAPEL, Math.round(x1 + hw - x) + PAD),
      h: Math.max(MIN_PAPEL, Math.round(y1 + hh - y) + PAD),
      trazos: trazos.map((t) => mueve(t, -x, -y)),
    };
    const r = this.app.doc.history.batch(etiqueta, () => this.app.doc.add(registro, { select: false }));
    this.id = r.id;
    return r instanceof DibujoRegion ? r : null;
  }
}
