import { calcula } from '../../../../core/evaluador/calcula';
import type { Ambito, Contexto } from '../../../../core/evaluador/contexto';
import { runStatement } from '../../../../core/evaluador/sentencia';
import { Bool, Texto, type Valor } from '../../../../core/evaluador/valores';
import type { Formato } from '../../../../core/unidades/tipos';
import type { Codigo, Cuenta, Orden, OrdenDe, TipoOrden, Unidad } from '../compila/codigo';
import type { Corrida } from '../tipos';
import { iguales } from './compara';
import { Alto, type Cadena } from './cuenta';
import { escrito } from './escribe';
import { agrupado, MAX_LETRAS, MAX_PASOS } from './limites';
import { Marco } from './marco';
import { type Pregunta, porNombre, Traza } from './traza';

/** How a block ended: whether its list goes on, and if not, up to where. */
export enum Senal {
  sigue,
  continuar,
  romper,
  devolver,
}

export type Hace<O extends TipoOrden> = (orden: OrdenDe<O>, marco: Marco, p: Proceso) => Senal;
export type Ordenes = { readonly [O in TipoOrden]: Hace<O> };

export const nuevaCorrida = (): Corrida => ({
  ok: false,
  salida: [],
  salidaOmitida: 0,
  traza: { columnas: [], filas: [], cortada: false },
  visitas: porNombre(),
  vueltas: porNombre(),
  ramas: porNombre(),
  ciclos: porNombre(),
  avisos: [],
  conjuntos: porNombre(),
});

/** One run of a program: what it counts and notes while its blocks do their work. */
export class Proceso {
  readonly corrida = nuevaCorrida();
  /** The block, branch or case whose field is being calculated. */
  donde: string | null = null;
  /** The field that was calculated last, and whether it belongs to a condition: a failure is explained by them. */
  cuenta: Cuenta | null = null;
  decide: 'condicion' | 'caso' | null = null;
  /** Letters that the output holds. */
  letras = 0;
  pasos = 0;
  /** Of the loops that a limit cut short, the one that had gone round most often. */
  private vueltas = 0;
  readonly traza: Traza | null;
  /** What the conditions of the decision under way ask; null when nobody draws it. */
  dudas: Map<string, Pregunta[]> | null;
  /** What each condition asked last. */
  readonly preguntas = new Map<string, Pregunta[]>();
  private readonly avisos: NonNullable<Contexto['avisos']> = [];
  private recogidos = 0;

  constructor(
    private readonly ordenes: Ordenes,
    readonly cadena: Cadena,
    /** How numbers are written, and nothing else of the caller's context. */
    readonly formato: Formato,
    conTraza: boolean,
  ) {
    this.traza = conTraza ? new Traza(this.corrida, formato) : null;
    this.dudas = conTraza ? new Map() : null;
  }

  /** The names that a program, or a call of one of its functions, begins with. */
  marco(textos: Codigo['textos'], fondo: Ambito | null, { asignadas }: Unidad, principal = false): Marco {
    // At depth 1 the evaluator keeps the count of its work, and takes a text as the value of a whole formula.
    const ctx: Contexto = { depth: 1, textoEn: 2, avisos: this.avisos, _pegada: null, gasto: this.cadena.gasto };
    return new Marco(textos, fondo, Object.assign(ctx, this.formato), this.escribe, asignadas, principal);
  }

  paso(id: string): void {
    this.donde = id;
    const { visitas } = this.corrida;
    visitas[id] = (visitas[id] ?? 0) + 1;
    if (++this.pasos > MAX_PASOS) {
      this.cadena.corta(
        `El programa dio más de ${agrupado(MAX_PASOS)} pasos y se detuvo: ¿un «mientras» cuya condición nunca llega a ser falsa, o un «para» enorme? Revisa que lo que la condición mira cambie en cada vuelta.`,
      );
    }
    this.cadena.paso();
  }

  /** A loop was left by a failure in its round `n`. A limit is no fault of the block that happened to be next. */
  sinFin(ciclo: string, n: number): void {
    if (!this.cadena.cortada || n <= this.vueltas) return;
    this.vueltas = n;
    this.donde = ciclo;
  }

  corre(lista: readonly Orden[], marco: Marco): Senal {
    for (const orden of lista) {
      this.paso(orden.id);
      const senal = (this.ordenes[orden.o] as Hace<TipoOrden>)(orden as never, marco, this);
      if (senal !== Senal.sigue) return senal;
    }
    return Senal.sigue;
  }

  valor(cuenta: Cuenta, marco: Marco): Valor {
    this.cuenta = cuenta;
    switch (cuenta.c) {
      case 'formula': {
        const valor = calcula(cuenta.expr, marco, marco.ctx);
        if (this.avisos.length !== this.recogidos) this.recogeAvisos();
        return valor;
      }
      case 'texto':
        return this.escribe(cuenta, marco);
      case 'iguales':
        return new Bool(iguales(this.valor(cuenta.izq, marco), this.valor(cuenta.der, marco)));
      case 'sentencia':
        return this.sentencia(cuenta, marco);
      case 'falla':
        throw new Alto(cuenta.msg);
    }
  }

  private sentencia({ st, compara }: Extract<Cuenta, { c: 'sentencia' }>, marco: Marco): Valor {
    const { value, error } = runStatement(st, marco, marco.ctx);
    if (value !== undefined) return value;
    // the sheet would look for a letter s
    if (compara && error === null) return this.valor(compara, marco);
    throw new Alto(error ?? 'Esto no se pudo calcular con números.');
  }

  /** A text with its braces filled in. A formula that is under way may ask for it. */
  private readonly escribe = (cuenta: Cuenta, marco: Marco): Valor => {
    if (cuenta.c !== 'texto') return this.valor(cuenta, marco);
    const { depth, textoEn } = marco.ctx;
    Object.assign(marco.ctx, { depth: 1, textoEn: 2 });
    try {
      const partes = cuenta.partes.map((p) =>
        typeof p === 'string' ? p : escrito(this.valor(p, marco), this.formato),
      );
      const letras = partes.reduce((n, parte) => n + parte.length, 0);
      if (letras > MAX_LETRAS) {
        throw new Alto(`El texto pasa de ${agrupado(MAX_LETRAS)} letras: ¿se repite dentro de sí mismo en un ciclo?`);
      }
      return new Texto(partes.join(''));
    } finally {
      Object.assign(marco.ctx, { depth, textoEn });
    }
  };

  /** The questions of the decision that was just taken. */
  sacaDudas(): [string, Pregunta[]][] {
    if (!this.dudas?.size) return [];
    const dudas = [...this.dudas];
    for (const [quien, preguntas] of dudas) this.preguntas.set(quien, preguntas);
    this.dudas.clear();
    return dudas;
  }

  private recogeAvisos(): void {
    for (const { texto } of this.avisos.slice(this.recogidos)) {
      this.corrida.avisos.push({ id: this.donde ?? '', tipo: 'formula', msg: texto });
    }
    this.recogidos = this.avisos.length;
  }
}
