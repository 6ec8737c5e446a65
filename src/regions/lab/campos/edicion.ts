import type { LabRegion } from '../region';
import { defectos } from '../sanea';
import type { Celdas, Editores } from '../tipos';
import { muestra } from './campo';
import { marca, sincroniza } from './sincroniza';

/** Until the result of what is being typed, in ms. */
const PAUSA = 320;

/** The fields of a laboratory on their way between the forms that show them and the record. */
export class Edicion {
  /** What the step of the fields will be called. */
  private etiqueta = '';

  constructor(private readonly lab: LabRegion) {}

  private get formularios(): { inputs: Editores; celdas: Celdas }[] {
    return [this.lab.ui, this.lab._grande].filter((f) => f !== null);
  }

  muestra(k: string): void {
    for (const { inputs } of this.formularios) muestra(inputs[k], this.lab.val(k), true);
  }

  /** `vistos`: the forms show them already. */
  muestraTodos(vistos = false): void {
    for (const { inputs } of this.formularios) {
      for (const k of Object.keys(inputs)) muestra(inputs[k], this.lab.val(k), vistos);
    }
    this.sincroniza();
  }

  /** Brings the fields that follow others up to date. */
  sincroniza(): void {
    sincroniza(
      this.lab,
      this.formularios.map((f) => f.celdas),
    );
  }

  /** Marks the fields that an error is about. */
  marca(error: string | undefined): void {
    marca(
      error ? this.lab.culpables(error) : [],
      this.formularios.map((f) => f.celdas),
    );
  }

  /** What the user does to a field. */
  cambia(k: string, texto: string, confirma: boolean): void {
    const { lab } = this;
    // a field that leaves the page tells of its change then
    if (lab.mostrando || lab.doc.history.recorriendo || lab._muerto) return;
    const antes = lab.val(k);
    if (texto || k in lab.data.campos) lab.campos[k] = texto;
    else delete lab.campos[k];
    if (texto !== antes) {
      this.muestra(k);
      lab.alCambiarCampo(k, antes);
    }
    this.sincroniza();
    this.apunta(`Cambiar «${lab.rotDe(k)}»`, PAUSA);
    if (confirma) lab._commitNow();
  }

  /** Notes the fields as they are: their result comes after the pause, their step when somebody takes it in. */
  apunta(etiqueta: string, pausa: number): void {
    this.etiqueta = etiqueta;
    this.lab.escribe({ campos: { ...this.lab.campos } }, pausa, true);
  }

  /** Records the fields as one undo step. */
  guarda(etiqueta = this.etiqueta): void {
    this.lab.comoPropio(() => this.lab.commit({ campos: { ...this.lab.campos } }, etiqueta));
  }

  /** Every field as it started; what the laboratory keeps among them for itself stays. */
  vacia(): void {
    const { lab } = this;
    const propias = new Set(lab.meta.pestanas.flatMap((p) => p.campos).map((c) => c.k));
    const otras = Object.entries(lab.campos).filter(([k]) => !propias.has(k));
    lab.campos = { ...Object.fromEntries(otras), ...defectos(lab.meta) };
    lab.confirmar('Vaciar el laboratorio');
    lab.construyeCuerpo();
  }
}
