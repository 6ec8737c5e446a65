import { letrasDe } from '../lenguaje/letras';
import type { Simbolo } from '../lenguaje/medidas';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import { letraDeLey } from '../unidades/de-ley';
import { magnitudDe } from '../unidades/familias';
import type { Dim } from '../unidades/tipos';
import { Consultas } from './consultas';
import type { Ambito } from './contexto';
import { esCorriente } from './corrientes';
import { evaluate } from './despacho';
import { constanteFisica } from './fisicas';
import { dimDeUnidad } from './unidad-de-libro';
import { isMatrix, isNumber, isQuantity } from './valores';
import { desdeArriba, soloAbajo, variableOFallo } from './variables';

/** What a statement stands in: the sheet above it, and the names that it binds itself. */
export class Lugar {
  private readonly ligados: readonly string[] | null;
  constructor(
    s: Sentencia,
    private readonly ambito: Ambito | null,
    private readonly conMedidas: (s: Sentencia, ambito: Ambito | null) => Sentencia,
  ) {
    this.ligados = s.type === 'define' ? s.params : null;
  }

  liga = (nombre: string): boolean =>
    this.ligados?.includes(nombre) === true || this.ambito?.isLocal?.(nombre) === true;

  vale = (nombre: string): boolean => variableOFallo(nombre, this.ambito, null) !== undefined;

  esMatriz = (nombre: string): boolean => isMatrix(variableOFallo(nombre, this.ambito, null));

  private sonLetras = (nombre: string): boolean => letrasDe(nombre)?.every(this.vale) === true;

  /** Whether one of the letters of a name has a value. */
  algunaLetra = (nombre: string): boolean => letrasDe(nombre)?.some(this.vale) === true;

  /** Whether the sheet has another meaning for a unit's name: its own value, or those of its letters. */
  tapa = (nombre: string): boolean => this.vale(nombre) || (!esCorriente(nombre) && this.sonLetras(nombre));

  private definida = (nombre: string): boolean => soloAbajo(nombre, this.ambito) || this.vale(nombre);

  /** Whether the sheet has another meaning for a unit's name, though only further down. */
  abajo = (nombre: string): boolean =>
    !this.tapa(nombre) &&
    (soloAbajo(nombre, this.ambito) || (!esCorriente(nombre) && letrasDe(nombre)?.every(this.definida) === true));

  /** ½kA²: nobody squares kiloamperes. */
  esProducto = ({ nombre, exponente }: Simbolo): boolean =>
    Math.abs(exponente) > 1 &&
    esCorriente(nombre) &&
    this.sonLetras(nombre) &&
    magnitudDe(dimDeUnidad({ nombre, exponente: Math.abs(exponente) })) === '';

  /** A letter that is a constant behind a dot: Planck's h. */
  esConstante = (nombre: string): boolean => !this.vale(nombre) && constanteFisica(nombre) !== undefined;

  /** In a function a letter that is a plain number is no unit: its body is worked out elsewhere. */
  esNumero(nombre: string): boolean {
    const valor = this.ligados && variableOFallo(nombre, this.ambito, null);
    return isNumber(valor);
  }

  /** «h(t) := 20 m − 4,9 m/s²·t²» is a law, whatever number m is, and «f(x) := 2 m + x» algebra. */
  correLey = (): boolean => this.ligados?.some((n) => letraDeLey(n)?.corre === 'siempre') === true;

  private readonly dims = new Map<Nodo, Dim | null>();

  /** What a factor measures as the sheet reads it; null when that is not known here. */
  dim(nodo: Nodo): Dim | null {
    // worked out once: a factor may be a long product itself, with factors of its own
    if (!this.dims.has(nodo)) this.dims.set(nodo, this.mide(nodo));
    return this.dims.get(nodo)!;
  }

  private mide(nodo: Nodo): Dim | null {
    if ([...freeNames(nodo).vars].some(this.liga)) return null;
    const consultas = this.ambito instanceof Consultas ? this.ambito : null;
    const antes = consultas?.exactas;
    if (consultas) consultas.exactas = true;
    try {
      // (3 m)²: what is inside has measures of its own
      const s = this.conMedidas({ type: 'eval', expr: nodo, unit: null, bare: true }, this.ambito);
      const valor = s.type === 'eval' && evaluate(s.expr, this.ambito && desdeArriba(this.ambito), {});
      return valor && isQuantity(valor) ? valor.dim : null;
    } catch {
      return null;
    } finally {
      if (consultas) consultas.exactas = antes!;
    }
  }
}
