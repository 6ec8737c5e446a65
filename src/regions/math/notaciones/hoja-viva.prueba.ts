import '../../../math/formulas/latex';
import '../lecturas/remedios';
import '..';
import { createContext, runInContext } from 'node:vm';
import { expect, vi } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import type { MotorSimbolico } from '../../../core/ajenos';
import { Document } from '../../../core/documento';
import { creaGancho } from '../../../math/algebra/sympy/formula/gancho';
import type { Calculo, ResultadoSimbolico } from '../../../math/algebra/sympy/motor/calculo';
import type { Motor } from '../../../math/algebra/sympy/motor/motor';
import { registra } from '../../../torv';
import { calcula } from '../../../workers/sympy/motor.prueba';
import type { Otra } from '../lecturas/lecturas';
import { ofertasDe } from '../ofertas';
import { pideMotor, pulsa, pulsaOtra, vistaEnHoja } from '../partes';
import { MathRegion } from '../region';
import { pideSimbolico } from '../simbolico';
import { notasDe } from '../vista';

const ENTRE_LINEAS = 46;

/** What a line is drawn as, with what its field remembers of the keys. */
export interface Dibujada {
  latex: string;
  palabras?: string[];
  conComaAlta?: true;
  conAspa?: true;
  conRaizSuelta?: true;
}

/** What a formula came to, and what who looks at the sheet reads beside it. */
export interface Leida {
  si: number | undefined;
  dim: readonly number[] | undefined;
  error: string;
  visto: string;
  /** What is said besides the value. */
  dicho: string;
}

export interface Pulsada extends Leida {
  boton: string;
  latex: string;
}

// Each question is put once, however many formulas ask it.
const hechas = new Map<string, Promise<ResultadoSimbolico>>();
const listas = new Map<string, ResultadoSimbolico>();

const calculo = {
  guardada: (tarea) => listas.get(JSON.stringify(tarea)),
  sueltaViejas: () => {},
  calcula(tarea) {
    const clave = JSON.stringify(tarea);
    const hecha = hechas.get(clave) ?? calcula(tarea);
    hechas.set(clave, hecha);
    hecha.then((r) => listas.set(clave, r));
    return hecha;
  },
} satisfies Pick<Calculo, 'guardada' | 'sueltaViejas' | 'calcula'>;

const motor = { estado: 'listo', anuncios: { escucha: () => () => {}, ultimo: { pct: 100 } } };

const aparte = createContext({});
const FIN = segundos(30);

/** Breaks off what never ends: while it runs, no test can tell that its time is over. */
function conFin(hazlo: () => void): void {
  aparte.hazlo = hazlo;
  runInContext('hazlo()', aparte, { timeout: FIN });
}

const primeraFrase = (texto: string): string => /^.*?[:.](?=\s|$)/s.exec(texto)?.[0].slice(0, -1) ?? texto;

/** A sheet without a page: its formulas are those of the program, with the real algebra engine, and their buttons are pressed. */
export class HojaViva {
  private readonly doc = new Document();

  constructor() {
    // nobody paints, and nothing has the focus
    vi.stubGlobal('requestAnimationFrame', () => 0);
    MathRegion.prototype.focus = () => {};
    const solveStatement = creaGancho(motor as unknown as Motor, calculo as unknown as Calculo);
    registra('SymPy', { solveStatement } as unknown as MotorSimbolico as never);
  }

  private get formulas(): MathRegion[] {
    const todas = [...this.doc.regions.values()].filter((r) => r.type === 'math') as unknown as MathRegion[];
    return todas.filter((r) => r.latex).sort((a, b) => a.y - b.y);
  }

  private get esperan(): MathRegion[] {
    return this.formulas.filter((r) => r.aunCalcula);
  }

  /** Writes one more line below the others. */
  escribe({ latex, palabras, ...recuerda }: Dibujada): void {
    const y = (this.formulas.at(-1)?.y ?? 0) + ENTRE_LINEAS;
    const r = this.doc.add({ type: 'math', x: 100, y, latex, ...(palabras && { palabras }) });
    for (const que of Object.keys(recuerda)) Object.defineProperty(r, que, { value: true });
  }

  /** Writes another formula in the place of one. */
  cambia(cual: number, latex: string): void {
    this.formulas[cual]!.commit({ latex });
  }

  /** Takes the last step back. */
  deshaz(): void {
    this.doc.history.undo();
  }

  /** Until no formula changes any more, nor waits for the algebra engine. */
  async calma(): Promise<void> {
    for (let vuelta = 0; vuelta < 20; vuelta++) {
      conFin(() => this.doc.recompute());
      const piden = this.formulas.filter((r) => pideMotor(r, vistaEnHoja(r)));
      for (const r of piden) pideSimbolico(r);
      // nobody asks the engine for a law that lacks a function
      if (piden.every((r) => !r._symbolicPedido) && this.esperan.length === 0) return;
      // forty equations wait in one row: only a row that stands still is a fault
      let [cola, hasta] = [this.esperan, 0];
      for (let quedan = cola; quedan.length > 0; quedan = this.esperan) {
        if (hasta === 0 || quedan.length < cola.length) [cola, hasta] = [quedan, performance.now() + segundos(10)];
        if (performance.now() > hasta) expect.fail(`aún calcula: ${quedan.map((r) => r.latex).join(' | ')}`);
        await new Promise((sigue) => setTimeout(sigue, 1));
      }
    }
    expect.fail(`no llega a la calma: ${this.formulas.map((r) => r.latex).join(' | ')}`);
  }

  /** A formula, or the last one. */
  lee(cual = -1): Leida {
    const r = this.formulas.at(cual)!;
    const vista = vistaEnHoja(r);
    const notas = notasDe(r);
    const { value } = r.lastResult ?? {};
    const { si, dim } = (value ?? {}) as { si?: number; dim?: readonly number[] };
    const callada = !vista || /es-pista|torv-no-imprime/.test(vista.clase ?? '');
    const ofertas = callada ? [] : ofertasDe(vista).filter((o, i) => i === 0 || o.aLaVista || vista.opera);
    const esValor = /^(?:is-define|is-symbolic-ok|es-dibujo)?$/.test(vista?.clase ?? '');
    const dePildora = callada ? '' : (vista.texto ?? '');
    const dicho = [
      ...(esValor ? [] : [dePildora]),
      ...ofertas.map((o) => o.texto),
      ...(notas.aLaVista ? [primeraFrase(notas.avisos[0]!)] : []),
      ...this.otras(r).flatMap((o) => (o.alMirar ? [] : o.boton)),
    ];
    const visto = [callada || !vista.latex ? '' : vista.titulo, ...(esValor ? [dePildora] : []), ...dicho];
    return {
      si,
      dim,
      error: r.parseError ?? r.lastResult?.error ?? '',
      visto: visto.filter(Boolean).join(' '),
      dicho: dicho.filter(Boolean).join(' '),
    };
  }

  /** What is said of the last formula to who looks at it. */
  notas(): ReturnType<typeof notasDe> {
    return notasDe(this.formulas.at(-1)!);
  }

  /** Presses the button of its notices. */
  pulsaNota(): void {
    pulsaOtra(this.formulas.at(-1)!, this.notas().otra!);
  }

  /** The buttons of its notices. */
  private otras(r: MathRegion): Otra[] {
    const { avisos, otra } = notasDe(r);
    return avisos.length > 0 ? [otra, otra?.ademas].filter((o) => !!o).map((o) => o!) : [];
  }

  /** All that can be pressed beside a formula; `alMirar` shows itself only to who looks at it. */
  private porPulsar(r: MathRegion): { texto: string; alMirar?: true; pulsa(): void }[] {
    const vista = vistaEnHoja(r);
    return [
      ...(vista && !vista.clase?.includes('es-pista') ? ofertasDe(vista) : [])
        .filter(({ hace }) => !('que' in hace) || /^(?:opera|defineTodas)$/.test(hace.que))
        .map(({ texto, hace }) => ({ texto, pulsa: () => conFin(() => pulsa(r, hace)) })),
      ...this.otras(r).map((otra) => ({
        texto: otra.boton,
        ...(otra.alMirar && { alMirar: otra.alMirar }),
        pulsa: () => conFin(() => pulsaOtra(r, otra)),
      })),
    ];
  }

  /** The words of the buttons beside a formula. */
  botones(cual: number): string[] {
    return this.porPulsar(this.formulas.at(cual)!).map((b) => b.texto);
  }

  /** Presses one of them. */
  pulsaBoton(cual: number, texto: string): void {
    this.porPulsar(this.formulas.at(cual)!)
      .find((b) => b.texto === texto)!
      .pulsa();
  }

  /** Presses the button by which all data get their values, where there is one: it does the same wherever it stands. */
  async daValores(): Promise<void> {
    for (const r of this.formulas) {
      const todas = this.porPulsar(r).find((b) => /^(?:Cambiar todas|Dar valor a los datos)$/.test(b.texto));
      if (!todas) continue;
      todas.pulsa();
      return this.calma();
    }
  }

  /** What somebody sees after a press; the sheet is left as it was. */
  private async trasPulsar<T>(pulsa: () => void, mira: () => T): Promise<T> {
    const antes = this.doc.history.pila.length;
    pulsa();
    await this.calma();
    const visto = mira();
    while (this.doc.history.pila.length > antes) this.deshaz();
    await this.calma();
    return visto;
  }

  /** What each button beside the last formula leads to. */
  async pulsaTodos(): Promise<Pulsada[]> {
    const salida: Pulsada[] = [];
    for (const { texto, pulsa: hazlo } of this.porPulsar(this.formulas.at(-1)!).filter((b) => !b.alMirar))
      salida.push(
        await this.trasPulsar(hazlo, () => ({ boton: texto, latex: this.formulas.at(-1)!.latex, ...this.lee() })),
      );
    return salida;
  }

  /** Each press by which a formula further down would lose its value or its answer. */
  async pulsacionesQueEstropean(): Promise<string[]> {
    // «Calculado con R = 8 Ω» is no answer
    const responde = ({ si, error, visto, dicho }: Leida): boolean =>
      !error && (si !== undefined || visto.slice(0, visto.length - dicho.length).includes(' = '));
    // a press may write a line of its own above another one
    const contestan = () => new Map(this.formulas.map((f, i) => [f, responde(this.lee(i))]));
    const antes = contestan();
    const salida: string[] = [];
    let todas = false;
    for (const [i, r] of this.formulas.entries())
      for (const { texto, pulsa: hazlo } of this.porPulsar(r)) {
        // it does the same wherever it stands
        if (texto === 'Cambiar todas' && todas) continue;
        todas ||= texto === 'Cambiar todas';
        const despues = await this.trasPulsar(hazlo, contestan);
        const pierden = this.formulas.filter((f, k) => k > i && antes.get(f) && !despues.get(f)).map((f) => f.latex);
        if (pierden.length > 0) salida.push(`${r.latex} [${texto}]: ${pierden.join(' | ')}`);
      }
    return salida;
  }
}

/** A sheet with these lines, once all of them are calculated. */
export async function hojaCon(...lineas: string[]): Promise<HojaViva> {
  const hoja = new HojaViva();
  for (const latex of lineas) hoja.escribe({ latex });
  await hoja.calma();
  return hoja;
}
