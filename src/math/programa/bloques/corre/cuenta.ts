import { numEs } from '../../../../core/comun/texto';
import { MAX_GASTO } from '../../../../core/evaluador/despacho';
import { agrupado, MAX_LLAMADAS, MAX_MS, MAX_PASOS_CADENA } from './limites';

/** What ends a run: the message is the user's. */
export class Alto extends Error {
  override name = 'Alto';
}

const CADA = 256;
/** Node evaluations left to one formula, and how many may pass without a look at the clock. */
const GASTO_FORMULA = 2_000_000;
const GASTO_SIN_RELOJ = 50_000;

const ahora = (): number => performance.now();

/** Time that runaway programs took lately. Those that come right after have what is left, and never less than a minimum. */
export class Paciencia {
  private perdido = 0;
  private ultimo = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly total: number,
    private readonly minimo: number,
  ) {}

  /** How long the next run may take. */
  get queda(): number {
    this.respira(0);
    return Math.max(this.minimo, this.total - this.perdido);
  }

  /** A run that has just ended took this long for nothing. */
  pierde(ms: number): void {
    this.respira(ms);
    this.perdido += ms;
    this.ultimo = ahora();
  }

  /** Whether the page had time for its user since the last one; `ms` of it were another run. */
  private respira(ms: number): void {
    if (ahora() - ms - this.ultimo > RESPIRO) this.perdido = 0;
  }
}

/** After so long without a runaway program the page has answered its user. */
const RESPIRO = 400;

/** Thirty endless programs on one sheet must open all the same. */
const deLaHoja = new Paciencia(3000, 100);

/** What a program shares with all that it calls: steps, time and depth. */
export class Cadena {
  private pasos = 0;
  private llamadas = 0;
  /** Counts the evaluator's work, so that one endless formula ends too. */
  readonly gasto: { n: number };
  /** A limit ended it: the same call would take as long again. */
  cortada = false;
  private readonly inicio = ahora();
  private readonly desde: number;

  constructor(
    private readonly ms: number,
    /** Node evaluations that one formula may take. */
    formula: number,
  ) {
    this.gasto = { n: (this.desde = MAX_GASTO - formula) };
  }

  get lleva(): number {
    return ahora() - this.inicio;
  }

  corta(mensaje: string): never {
    this.cortada = true;
    throw new Alto(mensaje);
  }

  /** What the user reads when time is up. */
  get largo(): string {
    const cuanto = this.ms === MAX_MS ? `más de ${numEs(MAX_MS / 1000)} segundos` : 'demasiado tiempo';
    return `El programa lleva ${cuanto} y se detuvo, para no congelar la hoja: ¿un ciclo que no termina, o una cuenta enorme? Revisa cuántas veces se repite.`;
  }

  private mira(): void {
    if (this.lleva > this.ms) this.corta(this.largo);
  }

  /** One step. The clock is read now and then. */
  paso(): void {
    if (++this.pasos > MAX_PASOS_CADENA) {
      this.corta(
        `Entre el programa y las funciones a las que llama se dieron más de ${agrupado(MAX_PASOS_CADENA)} pasos y se detuvo, para no congelar la hoja: ¿una función que se llama demasiadas veces (una recursión que se abre en dos, un ciclo que llama a otro programa con un ciclo)? Revisa cuántas veces se llama.`,
      );
    }
    if (this.pasos % CADA === 0) this.mira();
    if (this.gasto.n > this.desde + GASTO_SIN_RELOJ) {
      this.gasto.n = this.desde;
      this.mira();
    }
  }

  /** One formula used up all that it had. */
  get agotada(): boolean {
    return this.gasto.n > MAX_GASTO;
  }

  /** A call of a function inside the program, with its way back. */
  llama<T>(fn: () => T): T {
    if (this.llamadas >= MAX_LLAMADAS) throw new Alto(DEMASIADAS);
    this.llamadas++;
    try {
      return fn();
    } finally {
      this.llamadas--;
    }
  }
}

export const DEMASIADAS = `Hay más de ${MAX_LLAMADAS} llamadas una dentro de otra: ¿una función que se llama a sí misma sin fin? Necesita un caso que devuelva un valor sin llamarse, por ejemplo «si n = 0, devolver 1».`;

let actual: Cadena | null = null;
/** Set while somebody only wants to know whether what runs ends soon. */
let ensayo: { ms: number; cortado: boolean } | null = null;

/** Whether what is run ends by itself within so many ms. Its time is not lost for the programs that come after. */
export function acabaEn(ms: number, fn: () => void): boolean {
  const este = { ms, cortado: false };
  ensayo = este;
  try {
    fn();
  } finally {
    ensayo = null;
  }
  return !este.cortado;
}

/** Runs inside the chain that is under way, or begins one. `paciencia` limits the time of what is called from outside. */
export function enCadena<T>(fn: (cadena: Cadena) => T, paciencia?: Paciencia): T {
  if (actual) return fn(actual);
  const cadena = ensayo
    ? new Cadena(ensayo.ms, 2 * GASTO_SIN_RELOJ)
    : new Cadena(Math.min(MAX_MS, deLaHoja.queda, paciencia?.queda ?? MAX_MS), GASTO_FORMULA);
  actual = cadena;
  try {
    return fn(cadena);
  } finally {
    actual = null;
    if (cadena.cortada || cadena.agotada) {
      if (ensayo) ensayo.cortado = true;
      else for (const p of [deLaHoja, paciencia]) p?.pierde(cadena.lleva);
    }
  }
}
