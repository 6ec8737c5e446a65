import type { DudaDeCampo } from '../../../core/ajenos';
import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import type { FuncionReal } from '../../../core/evaluador/real';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { describe } from '../../../core/unidades/describe';
import { D, dimEq } from '../../../core/unidades/dimension';
import { isUnit } from '../../../core/unidades/registro';
import { unidadVale } from '../../../math/controles/unidad';
import {
  avisoDeEscritura,
  avisoDeLetra,
  avisoDeMiles,
  avisoDeTurno,
  avisosDeLectura,
  botonDeMiles,
  conMedios,
  dudaDeAngulo,
  lecturasDe,
  milesDudosos,
  milesEnDatos,
  partirLista,
  sinSignoDeMiles,
} from '../../../math/formulas/lectura-llana';
import { rotulo, visible } from '../campos/segun';
import { cif } from '../numeros';
import type { LabRegion } from '../region';
import type { CampoLab, Remedio } from '../tipos';
import * as leer from './campos';
import { LectorNombres, type Lecturas } from './lecturas';

/** What fields hold whose texts are no numbers. */
const SIN_NUMEROS: ReadonlySet<CampoLab['tipo']> = new Set(['sel', 'chk', 'botones']);

/** «masa m (kg)», «radio R (cm; negativo: convexo)»; the parentheses of «índice n (al otro lado)» say something else. */
const conUnidad = (rot: string): boolean => unidadVale(/\(([^\s;)]+)[^)]*\)/.exec(rot)?.[1] ?? '?');

/** Laboratories whose quantities have units: there the card itself shows what a number counts in. */
const CON_UNIDADES = new Set(['Física', 'Química']);

/** The columns of data that stand on lines; «2,000-4,000 12» has three. */
function columnasDe(texto: string): string[][] {
  const filas = texto.split(/\r\n?|\n/).map((f) => partirLista(f).flatMap((t) => t.split(/(?<=\d)\s*[-–—]\s*(?=\d)/)));
  const columnas: string[][] = [];
  for (const fila of filas) for (const [j, celda] of fila.entries()) (columnas[j] ??= []).push(celda);
  return columnas;
}

/** Whether something was thrown because of something else. */
const seDebeA = (error: unknown, causa: unknown): boolean =>
  error === causa || (error instanceof Error && error.cause !== undefined && seDebeA(error.cause, causa));

/** Reads the fields of a laboratory with the sheet around them. */
export class Lector {
  private sitio: leer.Sitio | null = null;
  private readonly nombres = new LectorNombres();
  /** Fields whose bare numbers were taken for degrees. */
  private readonly enGrados = new Set<string>();
  /** Fields that were read as numbers, and not as names or formulas. */
  private readonly numericos = new Set<string>();
  /** Fields whose quantities are brought to a unit of their own. */
  private readonly enSuUnidad = new Set<string>();
  /** Fields that were read as lists. */
  private readonly listas = new Set<string>();
  /** Fields whose lines were read as columns. */
  private readonly tablas = new Set<string>();
  /** Texts that were read as formulas. */
  private readonly formulas = new Set<string>();
  /** The variables of the fields that were read as functions. */
  private readonly funciones = new Map<string, readonly string[]>();
  /** What the evaluator had to say of their numbers. */
  private avisos: NonNullable<Contexto['avisos']> = [];
  /** The field that could not be read last, and what was thrown. */
  private fallo: { k: string; error: unknown } | null = null;
  /** The field that ended the calculation. */
  private culpable: string | null = null;

  constructor(private readonly lab: LabRegion) {}

  /** From now on fields are read with what the graph shows of the sheet. */
  situa(ambito: Ambito, ctx: Contexto): void {
    this.avisos = [];
    this.sitio = { ambito, ctx: { ...ctx, avisos: this.avisos }, hoja: this.lab.doc.graph };
    this.enGrados.clear();
    this.numericos.clear();
    this.enSuUnidad.clear();
    this.listas.clear();
    this.tablas.clear();
    this.formulas.clear();
    this.funciones.clear();
    this.fallo = null;
    this.culpable = null;
  }

  private get aqui(): leer.Sitio {
    const { doc } = this.lab;
    return this.sitio ?? { ambito: doc.graph.scopeFor(this.lab.order()), ctx: {}, hoja: doc.graph };
  }

  /** The label of a field as the user sees it now. */
  rotulo(k: string): string {
    const { meta } = this.lab;
    const suyo = this.lab.pestanaActual().campos.find((c) => c.k === k);
    const c = suyo ?? meta.pestanas.flatMap((p) => p.campos).findLast((otro) => otro.k === k);
    return (c && rotulo(this.lab, c)) || k;
  }

  private campo(k: string): leer.Leido {
    return { texto: this.lab.val(k), rot: this.rotulo(k) };
  }

  /** Reads a field, and notes which one it was that could not be read. */
  private lee<T>(k: string, como: (campo: leer.Leido) => T): T {
    try {
      return como(this.campo(k));
    } catch (error) {
      this.fallo = { k, error };
      throw error;
    }
  }

  /** Takes in what ended the calculation: a field that could not be read, or something else. */
  acaba(error: unknown): void {
    this.culpable = this.fallo && seDebeA(error, this.fallo.error) ? this.fallo.k : null;
  }

  /** The fields that an error of the last calculation is about: the one that could not be read, else those that it names. */
  culpables(error: string): string[] {
    if (this.culpable !== null) return [this.culpable];
    const campos = this.lab.pestanaActual().campos.filter((c) => visible(this.lab, c));
    const nombrados = campos.filter((c) => error.includes(`«${rotulo(this.lab, c)}»`));
    // «ecuación» may be the kind that one chooses and the text that one types: a choice is never mistyped
    const escritos = new Set(nombrados.filter((c) => !SIN_NUMEROS.has(c.tipo)).map((c) => rotulo(this.lab, c)));
    return nombrados.filter((c) => !SIN_NUMEROS.has(c.tipo) || !escritos.has(rotulo(this.lab, c))).map((c) => c.k);
  }

  /** The names of the sheet that the visible fields use. `deNuevo`: its functions are others. */
  lecturas(deNuevo = false): Lecturas {
    if (deNuevo) this.nombres.olvida();
    const campos = this.lab.pestanaActual().campos.filter((c) => visible(this.lab, c));
    return this.nombres.de(
      campos.map((c) => [c, this.lab.val(c.k)]),
      this.lab.doc.graph,
    );
  }

  /** How the fields' numbers were taken that can be read in two ways. A letter that the error asks for was not read at all. */
  dudas(error = ''): string[] {
    const pedidas = new Set(error.includes('no sé qué vale') ? error.match(/«[^»]+»/g) : []);
    return this.lecturasDudosas().filter((d) => !pedidas.has(/^«[^»]+»/.exec(d)?.[0] ?? ''));
  }

  private lecturasDudosas(): string[] {
    const campos = this.lab.pestanaActual().campos.filter((c) => (c.tipo ?? 'num') === 'num' && visible(this.lab, c));
    const miles = this.conMiles().map(({ miles: suyos }) => avisoDeMiles(suyos)!);
    const sueltas = campos.flatMap((c) => {
      const texto = this.lab.val(c.k).trim();
      const duda =
        (!miles.length && !milesDudosos(texto).length && avisoDeMiles(texto)) ||
        (this.numericos.has(c.k) && this.letraSola(texto));
      return duda || (this.angulo(c.k)?.aviso ?? []);
    });
    const cambiadas = [...campos.map((c) => c.k), ...this.constantes()].flatMap((k) => this.enSI(k) ?? []);
    // «1/2m» is half a metre less often than a formula with the sheet's m
    const conNombres = [...this.numericos].map((k) => this.lab.val(k)).filter((t) => this.nombraHoja(t));
    const fracciones = [...this.formulas, ...conNombres].flatMap((texto) => avisoDeEscritura(texto) ?? []);
    // a letter that stands alone was told, and so was what stands below a stroke
    const letras = this.avisos.filter(
      ({ clave }) => !(clave.startsWith('suelta') && sueltas.length) && !(clave.startsWith('den') && fracciones.length),
    );
    const propias = [...this.formulas, ...conNombres].flatMap((t) => avisoDeLetra(t, this.aqui.ambito) ?? []);
    const listas = [...this.listas].flatMap((k) => avisoDeTurno(this.lab.val(k)) ?? []);
    return [
      ...miles.slice(0, 1),
      ...sueltas,
      ...avisosDeLectura(letras, campos.map((c) => this.lab.val(c.k)).join(' ; ')),
      ...propias.slice(0, 1),
      ...listas,
      ...cambiadas.slice(0, 1),
      ...fracciones.slice(0, 1),
    ];
  }

  /** The numbers of a field whose sign may have parted thousands. */
  private milesDe({ k, dinero }: CampoLab): readonly string[] {
    const texto = this.lab.val(k);
    const conPunto = milesDudosos(texto);
    if (conPunto.length > 0 || !/,\d{3}(?!\d)/.test(texto)) return conPunto;
    const datos = this.listas.has(k) ? [partirLista(texto)] : this.tablas.has(k) ? columnasDe(texto) : [];
    const miles = dinero ? milesDudosos(datos.flat().join(' ; '), { coma: false, punto: false }) : milesEnDatos(datos);
    // a press writes all of them or none: «12.500,950,8.750» would stay as it is
    return /\d,\d{3}(?!\d)/.test(sinSignoDeMiles(texto, miles)) ? [] : miles;
  }

  /** The visible fields with such numbers, unless the laboratory itself wrote them. */
  private conMiles(): { k: string; miles: readonly string[] }[] {
    const { lab } = this;
    return lab
      .pestanaActual()
      .campos.filter((c) => !SIN_NUMEROS.has(c.tipo) && visible(lab, c) && lab.puestos.get(c.k) !== lab.val(c.k))
      .map((c) => ({ k: c.k, miles: this.milesDe(c) }))
      .filter(({ miles }) => miles.length > 0);
  }

  /** How a field of degrees took a letter of the sheet that has no unit. */
  private angulo(k: string): DudaDeCampo | null {
    const { ambito, ctx, hoja } = this.aqui;
    const lugar = { ambito, ctx: { ...ctx, avisos: undefined }, ...(hoja && { hoja }), unidad: '°' };
    return this.enGrados.has(k) ? dudaDeAngulo(this.lab.val(k), lugar) : null;
  }

  /** Writes numbers without the sign of their thousands, else an angle in the other unit. */
  remedio(): Remedio | undefined {
    const { lab } = this;
    const campos = this.conMiles();
    if (campos.length) {
      return this.escribe(
        botonDeMiles(campos.flatMap(({ miles }) => miles)),
        campos.map(({ k, miles }) => [k, sinSignoDeMiles(lab.val(k), miles)]),
        'Quitar el signo de los miles',
      );
    }
    for (const { k } of lab.pestanaActual().campos) {
      const duda = this.angulo(k);
      if (duda) return this.escribe(duda.boton, [[k, duda.otra]], 'Poner la unidad del ángulo');
    }
    return undefined;
  }

  private escribe(texto: string, nuevos: readonly (readonly [k: string, texto: string])[], deshacer: string): Remedio {
    const { lab } = this;
    return {
      texto,
      aplica() {
        lab._commitNow();
        for (const [k, nuevo] of nuevos) lab.pon(k, nuevo);
        lab.confirmar(deshacer);
        // the button that was pressed is gone
        lab.el?.focus({ preventScroll: true });
      },
    };
  }

  /** The fields of functions without their variables, as f(x) = 5 cm. */
  private constantes(): string[] {
    const tiene = (k: string, variables: readonly string[]): boolean =>
      (this.lab.val(k).match(/\p{L}+/gu) ?? []).some((n) => variables.includes(n));
    return [...this.funciones].flatMap(([k, variables]) => (tiene(k, variables) ? [] : k));
  }

  private nombraHoja(texto: string): boolean {
    return texto.includes('/') && lecturasDe([[texto, []]], this.aqui.hoja ?? {}).reads.size > 0;
  }

  /** What to tell whoever typed a parameter m, and got one metre. */
  letraSola(texto: string): string {
    const { hoja } = this.aqui;
    const [, n = ''] = /^[-−+]?(\p{L})$/u.exec(texto.trim()) ?? [];
    if (!n || !isUnit(n) || hoja?.esVariable?.(n)) return '';
    return `«${n}» se leyó como unidad o constante. Si es un dato tuyo, dale su valor más arriba en la hoja: ${n} := 2.`;
  }

  /** Whether a quantity came to a field that counts plain numbers: its label says in what the others count. */
  private sinUnidad(k: string): boolean {
    if (this.enSuUnidad.has(k)) return false;
    return !CON_UNIDADES.has(this.lab.meta.grupo ?? '') || (this.numericos.has(k) && !conUnidad(this.rotulo(k)));
  }

  /** «170 cm» beside numbers without a unit is 1.7: the mean of a normal law, a side of a triangle. */
  private enSI(k: string): string | null {
    const texto = this.lab.val(k).trim();
    if (!/[\p{L}°]/u.test(texto) || !this.sinUnidad(k)) return null;
    try {
      const v = this.evalua(texto);
      if (!isQuantity(v) || !v.unit?.texto || v.isDimensionless() || v.value() === v.si) return null;
      return `«${texto}» se leyó como ${cif(v.si)}, en unidades del SI. Si los demás datos van sin unidad, escribe este también sin ella.`;
    } catch {
      // whoever reads the field tells what is wrong with it
      return null;
    }
  }

  evalua(texto: string): Valor {
    return leer.evalua(texto, this.aqui);
  }

  numero(k: string, opcional: boolean, unidad?: string): number | null {
    this.numericos.add(k);
    if (unidad) this.enSuUnidad.add(k);
    return this.lee(k, (campo) => {
      if (unidad === '°' || /\(°\)\s*$/.test(campo.rot)) this.enGrados.add(k);
      const n = leer.exige(leer.numero(campo, this.aqui, unidad), campo, opcional);
      if (!unidad && !conUnidad(campo.rot)) this.rechazaAjena(campo);
      return n;
    });
  }

  /** A refractive index of 2 kg, or such a radius in geometry: the number alone would look right. */
  private rechazaAjena({ texto, rot }: leer.Leido, cuenta = false): void {
    const largos = !cuenta && this.lab.meta.grupo === 'Geometría';
    if (!/\p{L}/u.test(texto) || !(cuenta || largos || CON_UNIDADES.has(this.lab.meta.grupo ?? ''))) return;
    const v = this.evalua(texto);
    if (!isQuantity(v) || v.isDimensionless() || (largos && dimEq(v.dim, D.longitud))) return;
    throw new Error(`«${rot}» es ${largos ? 'una longitud' : 'un número sin unidad'}, y aquí vale ${describe(v)}.`);
  }

  entero(k: string, opcional: boolean): number | null {
    this.numericos.add(k);
    return this.lee(k, (campo) => {
      const n = leer.exige(leer.entero(campo, this.aqui), campo, opcional);
      this.rechazaAjena(campo, true);
      return n;
    });
  }

  lista(k: string, opcional: boolean, unidad?: string): number[] {
    this.listas.add(k);
    const leida = this.lee(k, (campo) =>
      leer.exige(campo.texto.trim() ? leer.lista(campo, this.aqui, unidad) : null, campo, opcional),
    );
    return leida ?? [];
  }

  enColumnas(k: string): void {
    this.tablas.add(k);
  }

  unidadDeLista(k: string): string {
    return leer.unidadDeLista(this.campo(k), this.aqui);
  }

  funcion(k: string, variables: readonly string[]): FuncionReal {
    this.comoFormula(this.lab.val(k));
    this.funciones.set(k, variables);
    return this.lee(k, (campo) => leer.funcion(campo, variables, this.aqui));
  }

  funcionTexto(
    texto: string,
    rot: string,
    variables: readonly string[],
    fijos?: Readonly<Record<string, number>>,
  ): FuncionReal {
    this.comoFormula(texto);
    return leer.funcion({ texto, rot }, variables, this.aqui, fijos);
  }

  /** The text for an engine with a reader of its own. What can be meant in two ways in it is then told. */
  comoFormula(texto: string): string {
    this.formulas.add(texto);
    return conMedios(texto);
  }
}
