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

  /** What lies over a drawing where strokes are to go. Other drawings hide nothing. */
  private encimaDe(dibujo: Region, [x0, y0, x1, y1]: readonly number[]): Region[] {
    const orden = [...this.app.doc.regions.values()];
    const lugar = orden.indexOf(dibujo);
    return orden.filter((r, i) => {
      if (r.calco || (r.z === dibujo.z ? i < lugar : r.z < dibujo.z)) return false;
      const b = r.bounds();
      return b.x < x1! && b.x + b.w > x0! && b.y < y1! && b.y + b.h > y0!;
    });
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
    const elegida = enNuevo ? null : this.region();
    const tapan = elegida ? this.encimaDe(elegida, caja) : [];
    // behind a picture the ink would not be seen: it goes on top, in a drawing of its own
    const destino = tapan.length > 0 ? null : elegida;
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
      z: Math.max(0, ...tapan.map((r) => r.z)),
      w: Math.max(MIN_PAPEL, Math.round(x1 + hw - x) + PAD),
      h: Math.max(MIN_PAPEL, Math.round(y1 + hh - y) + PAD),
      trazos: trazos.map((t) => mueve(t, -x, -y)),
    };
    const r = this.app.doc.history.batch(etiqueta, () => this.app.doc.add(registro, { select: false }));
    this.id = r.id;
    return r instanceof DibujoRegion ? r : null;
  }
}
