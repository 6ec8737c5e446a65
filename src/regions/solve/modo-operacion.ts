import type { ResultadoOperacion } from '../../core/ajenos';
import type { Ambito } from '../../core/evaluador/contexto';
import type { EspecGrafo } from '../../core/grafo/tipos';
import { scalar } from '../../core/unidades/magnitud';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import { avisoDeAngulos } from './angulos';
import { camposDe, PRIMERA } from './datos';
import { Encargo, porTurno } from './encargo';
import { FormularioOperacion } from './formulario-operacion';
import { valeAhora, vigila } from './huella';
import { ofertasDeMiles, otraLectura } from './ofertas';
import type { SolveRegion } from './region';
import { type Evaluada, enEspera, fallida, lograda } from './respuesta';
import type { Modo } from './tipos';

/** One operation of the catalogue, with what was typed in its fields. */
export class ModoOperacion implements Modo {
  private readonly encargo = new Encargo<ResultadoOperacion>();
  private readonly formulario: FormularioOperacion;
  /** What the last run read of the sheet: name → what it was worth. */
  private leidos = new Map<string, string>();

  constructor(private readonly r: SolveRegion) {
    this.formulario = new FormularioOperacion(r);
  }

  construye(): HTMLElement {
    return this.formulario.construye();
  }
  enfoca(): void {
    this.formulario.enfoca();
  }
  alDia(claves: ReadonlySet<string>): boolean {
    this.formulario.alDia();
    return !claves.has('op');
  }
  olvida(): void {
    this.encargo.olvida();
  }

  espec(): Omit<EspecGrafo, 'evalFn'> {
    return { writes: nombreDeHoja(this.r.ahora.name ?? ''), posibles: [...this.leidos.keys()] };
  }

  calcula(ambito: Ambito): Evaluada {
    const { op = PRIMERA } = this.r.ahora;
    const { Operaciones } = TORV;
    if (!Operaciones?.get(op)) return fallida(`No conozco la operación «${op}».`);
    const todos = camposDe(this.r.ahora);
    const clave = JSON.stringify([op, todos]);
    if ([...this.leidos].some(([n, valia]) => valeAhora(ambito, n) !== valia)) {
      this.leidos = new Map();
      this.encargo.olvida();
    }
    const r = this.encargo.de(clave);
    if (r) return this.muestra(r, Operaciones.INSTANTANEAS[op] ? '' : 'resultado simbólico');
    const trabajo = async (sigue: () => boolean): Promise<ResultadoOperacion> => {
      const visto = vigila(ambito);
      const respuesta = await Operaciones.ejecutar(op, todos, { scope: visto.ambito, sigue });
      if (sigue()) this.leidos = visto.leidos;
      return respuesta;
    };
    const alInstante = Operaciones.INSTANTANEAS[op];
    this.encargo.pide(
      clave,
      (sigue) => (alInstante ? porTurno(() => trabajo(sigue)) : trabajo(sigue)),
      () => this.r.alLlegar(),
    );
    return enEspera('la operación', 'calculando…', !alInstante);
  }

  private muestra(r: ResultadoOperacion, sinNumero: string): Evaluada {
    const ofertas = [...otraLectura(this.r, r.dudas ?? []), ...ofertasDeMiles(this.r)];
    if (!r.ok) return fallida(r.error, r.pasos, ofertas);
    const { name } = this.r.ahora;
    const { latex, pasos, svg, nota, grafica, numero } = r;
    const conNumero = name ? `publica «${name}»` : 'da un número: ponle nombre para publicarlo';
    const { op = PRIMERA } = this.r.ahora;
    const lugar = { graph: this.r.doc.graph, id: this.r.id };
    const angulos = avisoDeAngulos(lugar, TORV.Operaciones?.get(op)?.campos ?? [], camposDe(this.r.ahora));
    const avisos = [angulos, ...ofertas.map((o) => o.titulo)];
    const estado = numero === null ? sinNumero : conNumero;
    const vista = { hecha: { latex, pasos, svg, notas: [nota, ...avisos], grafica, ofertas }, estado };
    return lograda(r.texto, vista, numero === null ? {} : { [name ?? '']: scalar(numero) });
  }
}
