/*
 * Ties the fields of the electrostatics lab to its two tabs and to the mouse. The text of the
 * charges is the one source: calcula hands the region to the function of the open tab, and a drag
 * rewrites that text instead of moving anything drawn. Template and list are kept in step both
 * ways, as choosing a template writes its charges and editing the list renames or drops the
 * template. Dragging also reads the window of the last result, for its rounding and its least
 * distance.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { cargas } from './cargas';
import { tinta } from './dibujo';
import { type CargaLab, escribeCargas, leeCargas } from './lista';
import { meta } from './meta';
import { PLANTILLAS, type Plantilla } from './plantillas';
import { potencial } from './potencial';

const PESTANAS = { cargas, potencial };

/** Charges stay this far from each other: a share of their distance from the origin, but never much of the window. */
const [APARTE, APARTE_VISTA] = [0.02, 0.04];

export class ElectroLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    cargas: 'e et E Et nulos !ct',
    potencial: 'eqt !ct',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, tinta());
  }

  /** Lines and colours reach as far as the screen shows. */
  protected override alCambiar(...[claves, antes, origen]: Parameters<LabRegion['alCambiar']>): boolean {
    const vistaEn = ({ plano }: Readonly<DatosLab>): unknown => plano?.porPestana[this.pestana]?.vista;
    // The base method runs first in every case; windows are compared by identity, so a new object
    // counts as a change even with equal limits.
    return super.alCambiar(claves, antes, origen) || vistaEn(antes) !== vistaEn(this.data);
  }

  /** The charges as they are written, and the unit of their positions in metres. */
  _cargas(): { cs: CargaLab[]; unidad: 'm' | 'cm'; f: number } {
    const unidad = this.val('unid') === 'cm' ? 'cm' : 'm';
    const f = unidad === 'cm' ? 0.01 : 1;
    // Throws on a list that can't be read, which mueveCarga has to catch.
    return { cs: leeCargas(this.val('cargas'), f), unidad, f };
  }

  override alCambiarCampo(k: Parameters<LabRegion<DatosLab, typeof meta>['alCambiarCampo']>[0]): void {
    // a list that was typed is no template any more, unless it came back to one
    if (k === 'cargas') {
      // Only blanks at the ends are forgiven: the same charges spelt otherwise count as a list of
      // one's own.
      const suya = Object.entries<Plantilla>(PLANTILLAS).find(([, p]) => p.cargas === this.val('cargas').trim());
      this.pon('plant', suya?.[0] ?? 'libre');
    }
    const elegida = this.val('plant');
    if (k !== 'plant' || !Object.hasOwn(PLANTILLAS, elegida)) return;
    // A missing unit or test charge is written as m or 0, so none is left over from the template
    // before; missing points leave theirs as they were.
    const { cargas, unid = 'm', P, A, B, q0 = 0 }: Plantilla = PLANTILLAS[elegida as keyof typeof PLANTILLAS];
    this.pon('cargas', cargas);
    this.pon('unid', unid);
    this.pon('q0', q0);
    if (P) this.ponPunto('p', P);
    if (A && B) {
      this.ponPunto('a', A);
      this.ponPunto('b', B);
    }
  }

  private ponPunto(letra: 'p' | 'a' | 'b', [x, y]: readonly [number, number]): void {
    this.pon(`${letra}x`, x);
    this.pon(`${letra}y`, y);
  }

  override alArrastrar(id: string, _k: number, x: number, y = 0): void {
    const { vista } = this._res ?? {};
    const ancho = vista ? vista.x1 - vista.x0 : 0;
    // The step is the power of ten at or just below 1/300 of the width: 6 wide gives 0.02, so
    // steps of 0.01. Without a window it is 0.001.
    const orden = ancho ? Math.floor(Math.log10(ancho / 300)) : -3;
    // without the residue that 10⁻³·n leaves
    const redondo = (v: number): number => Number((Math.round(v / 10 ** orden) * 10 ** orden).toPrecision(10));
    if (id === 'p' || id === 'a' || id === 'b') this.ponPunto(id, [redondo(x), redondo(y)]);
    else if (/^c\d+$/.test(id)) this.mueveCarga(Number(id.slice(1)), [x, y], [redondo(x), redondo(y)], ancho);
  }

  private mueveCarga(i: number, mano: [number, number], a: [number, number], ancho: number): void {
    let cs: CargaLab[];
    try {
      cs = this._cargas().cs;
    } catch {
      return;
    }
    if (!cs[i]) return;
    // The floor keeps the distance above zero when all charges sit at the origin.
    const lejos = Math.max(1e-6, ...cs.flatMap((c) => [Math.abs(c.xu), Math.abs(c.yu)]));
    const aparte = Math.min(APARTE * lejos, ancho ? APARTE_VISTA * ancho : Infinity);
    // Measured from the unrounded hand; a refused move leaves the charge at its last place.
    if (cs.some((c, j) => j !== i && Math.hypot(c.xu - mano[0], c.yu - mano[1]) < aparte)) return;
    // Only the typed coordinates are replaced, since escribeCargas reads those and not the metres.
    // The whole list is written anew, so notes after # and blank lines go.
    this.pon('cargas', escribeCargas(cs.map((c, j) => (j === i ? { ...c, xu: a[0], yu: a[1] } : c))));
    this.pon('plant', 'libre');
  }
}
LabRegion.registra(ElectroLab);
