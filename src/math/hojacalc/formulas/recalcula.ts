import { motivoDe } from '../../../kits/comun';
import { type Calendario, diaDe, textoCalendario } from '../libro/fechas';
import { LIM } from '../libro/limites';
import type { CeldaCal, HojaCal, Libro } from '../libro/tipos';
import { hereda } from '../libro/valida';
import { daCalendario, type Mira } from './calendario';
import { type Compilada, lee } from './compila';
import { evalua, type Total } from './evalua';
import { type Formulas, formulasDe, recuerda } from './formulas-de';
import type { Extremo, NodoHC } from './tipos';
import {
  AJENO,
  celdaConValor,
  codigoError,
  type ErrorHC,
  error,
  MAX_RANGO,
  RangoHC,
  solo,
  VACIO,
  type ValorHC,
} from './valores';

const MAX_TITULOS = 10;
/** Cells of ranges that are kept for the next formula that reads the same. */
const MAX_GUARDADAS = 3_000_000;

/** The value of a cell as it stands, without calculating. */
function valorFijo([t, v]: CeldaCal): ValorHC {
  switch (t) {
    case 'd': {
      const dia = diaDe(String(v));
      return Number.isNaN(dia) ? error('#VALUE!', `«${v}» no es una fecha`) : dia;
    }
    case 'e':
      return error(codigoError(String(v)));
    case 'f':
      return VACIO;
    default:
      return v as number | string | boolean;
  }
}

/** Stands for the value of a formula that is being worked out. */
const EN_CURSO = Symbol('en curso');
const CIRCULO = error('#CIRC!', 'la fórmula se usa a sí misma (referencia circular)');
const PENDIENTE = error('#CIRC!');
const DEMASIADO = error('#REF!', 'el rango es demasiado grande');

interface Pestana {
  hoja: HojaCal;
  formulas: Formulas;
  /** What each formula has given, by column and row; columns without formulas have no list. */
  hechos: ((ValorHC | typeof EN_CURSO | undefined)[] | undefined)[];
  /** The rows that change; empty while none does. */
  nuevas: (CeldaCal | null)[][];
}

function abre(hoja: HojaCal): Pestana {
  const formulas = formulasDe(hoja.celdas);
  const hechos: Pestana['hechos'] = [];
  for (const columnas of formulas) for (const c of columnas) hechos[c] ??= new Array(hoja.nfil);
  return { hoja, formulas, hechos, nuevas: [] };
}

/** One recalculation of a workbook. Formulas wait for what they read on a stack of their own, however long the chain. */
class Recalculo {
  private readonly pestanas: Pestana[];
  private readonly porNombre = new Map<string, number>();
  private readonly rangos = new Map<string, RangoHC>();
  private guardadas = 0;
  /** Totals of ranges that begin at the same cells, as far as they have been added up. */
  private readonly totales = new Map<string, Total & { hasta: number }>();
  /** Down to which row all formulas of some columns are worked out. */
  private readonly listas = new Map<string, number>();
  /** Places that wait, as one number each. */
  private readonly pila: number[] = [];
  /** What the last formula read and is not there yet. */
  private faltan: number[] = [];
  private actual = 0;

  constructor({ hojas }: Libro) {
    this.pestanas = hojas.map(abre);
    for (const [i, { nombre }] of hojas.entries()) this.porNombre.set(nombre.toLowerCase(), i);
  }

  calcula(): Libro {
    this.pestanas.forEach(({ formulas }, h) => {
      formulas.forEach((columnas, r) => {
        for (const c of columnas) this.resuelve(h, r, c);
      });
    });
    return { hojas: this.pestanas.map(cierra) };
  }

  private resuelve(h: number, r: number, c: number): void {
    if (this.pestanas[h]!.hechos[c]![r] !== undefined) return;
    const { pila } = this;
    pila.push(lugar(h, r, c));
    while (pila.length > 0) {
      const cima = pila.at(-1)!;
      if (
        this.paso(Math.floor(cima / (LIM.filas * LIM.cols)), Math.floor(cima / LIM.cols) % LIM.filas, cima % LIM.cols)
      ) {
        pila.pop();
      }
    }
  }

  /** Works one formula out, unless it has to wait for others, which are then on the stack above it. */
  private paso(h: number, r: number, c: number): boolean {
    const pestana = this.pestanas[h]!;
    const hechos = pestana.hechos[c]!;
    const antes = hechos[r];
    if (antes !== undefined && antes !== EN_CURSO) return true;
    const celda = pestana.hoja.celdas[r]![c]!;
    const formula = lee(celda[3]!);
    this.actual = h;
    if (antes === undefined) {
      hechos[r] = EN_CURSO;
      for (const nodo of formula.siempre) this.espera(nodo);
      if (this.aplaza()) return false;
    }
    const propia = celda[0] !== 'f';
    if (propia && (formula.faltan.length > 0 || formula.fallo || formula.ajena)) {
      // Its file stored a result that cannot be worked out again.
      hechos[r] = valorFijo(celda);
      return true;
    }
    const valor = this.valor(formula, r, c);
    if (this.aplaza()) return false;
    if (propia && valor === AJENO) {
      hechos[r] = valorFijo(celda);
      return true;
    }
    hechos[r] = valor;
    this.guarda(pestana, r, c, celda, valor, formula.arbol && daCalendario(formula.arbol, this.mira));
    return true;
  }

  private valor({ arbol, fallo, faltan, ajena }: Compilada, r: number, c: number): ValorHC {
    if (!arbol || faltan.length > 0) return error('#NAME?', fallo ?? `«${faltan[0]}» no se calcula aquí`);
    if (ajena) return AJENO;
    try {
      const v = solo(evalua(arbol, this, { r, c }));
      return typeof v === 'number' && !Number.isFinite(v) ? error('#NUM!', 'el resultado no es un número finito') : v;
    } catch (fallo) {
      return error('#NAME?', motivoDe(fallo));
    }
  }

  private aplaza(): boolean {
    if (this.faltan.length === 0) return false;
    this.pila.push(...this.faltan.splice(0, 50_000));
    this.faltan = [];
    return true;
  }

  private espera(nodo: Extract<NodoHC, { t: 'ref' | 'rng' }>): void {
    const h = this.hojaDe(nodo.a);
    const pestana = this.pestanas[h];
    if (!pestana) return;
    if (nodo.t === 'ref') {
      const { r, c } = nodo.a;
      const hechos = pestana.hechos[c];
      if (hechos && hechos[r] === undefined && pestana.formulas[r]?.includes(c)) this.faltan.push(lugar(h, r, c));
      return;
    }
    const caja = cajaDe(pestana, nodo.a, nodo.b);
    let hay = false;
    for (let c = caja.c0; c <= Math.min(caja.c1, LIM.cols - 1); c++) hay ||= pestana.hechos[c] !== undefined;
    if (!hay) return;
    const clave = `${h} ${caja.r0} ${caja.c0} ${caja.c1}`;
    const antes = this.faltan.length;
    const desde = this.listas.get(clave) ?? caja.r0;
    for (let r = desde; r <= caja.r1; r++) {
      for (const c of pestana.formulas[r]!) {
        if (c >= caja.c0 && c <= caja.c1 && pestana.hechos[c]![r] === undefined) this.faltan.push(lugar(h, r, c));
      }
    }
    if (this.faltan.length === antes) this.listas.set(clave, Math.max(desde, caja.r1 + 1));
  }

  /** As it is now, worked out or not. Below so many headings nobody looks for the first number. */
  private readonly mira: Mira = (nodo) => {
    const { a } = nodo;
    const pestana = this.pestanas[this.hojaDe(a)];
    if (!pestana) return null;
    const en = (r: number): CeldaCal | null | undefined => (pestana.nuevas[r] ?? pestana.hoja.celdas[r])?.[a.c];
    if (nodo.t === 'ref') return en(a.r);
    const hasta = Math.min(nodo.b.r, a.r + MAX_TITULOS);
    for (let r = a.r; r <= hasta; r++) if (en(r) && en(r)![0] !== 's') return en(r);
    return null;
  };

  private hojaDe({ hoja }: Extremo): number {
    return hoja === null ? this.actual : (this.porNombre.get(hoja.toLowerCase()) ?? -1);
  }

  private lee(h: number, r: number, c: number): ValorHC {
    const pestana = this.pestanas[h]!;
    const celda = pestana.hoja.celdas[r]?.[c];
    if (!celda) return VACIO;
    if (celda.length < 4) return celda[0] === 'n' ? (celda[1] as number) : valorFijo(celda);
    const hecho = pestana.hechos[c]![r];
    if (hecho === EN_CURSO) return CIRCULO;
    if (hecho !== undefined) return hecho;
    this.faltan.push(lugar(h, r, c));
    return PENDIENTE;
  }

  celda(a: Extremo): ValorHC {
    const h = this.hojaDe(a);
    // Once something is missing, what the others give is thrown away.
    if (this.faltan.length > 0) return PENDIENTE;
    return h < 0 ? sinHoja(a) : this.lee(h, a.r, a.c);
  }

  rango(a: Extremo, b: Extremo, sinTotales = false): ValorHC {
    const h = this.hojaDe(a);
    const pestana = this.pestanas[h];
    if (this.faltan.length > 0) return PENDIENTE;
    if (!pestana) return sinHoja(a);
    const { r0, r1, c0, c1 } = cajaDe(pestana, a, b);
    const [nfil, ncol] = [r1 - r0 + 1, c1 - c0 + 1];
    if (nfil <= 0) return new RangoHC(1, 1, [VACIO]);
    if (nfil * ncol > MAX_RANGO) return DEMASIADO;
    const clave = `${h} ${r0} ${r1} ${c0} ${c1} ${sinTotales}`;
    const guardado = this.rangos.get(clave);
    if (guardado) return guardado;
    const valores: ValorHC[] = [];
    let circular = false;
    for (let r = r0; r <= r1; r++) {
      for (let c = c0; c <= c1; c++) {
        const salta = sinTotales && pestana.hoja.celdas[r]?.[c]?.[3]?.includes('SUBTOTAL(');
        const v = salta ? VACIO : this.lee(h, r, c);
        circular ||= v === CIRCULO;
        valores.push(v);
      }
    }
    const rango = new RangoHC(nfil, ncol, valores);
    if (this.faltan.length > 0 || circular || this.guardadas + valores.length > MAX_GUARDADAS) return rango;
    this.guardadas += valores.length;
    this.rangos.set(clave, rango);
    return rango;
  }

  total(a: Extremo, b: Extremo): Total | ErrorHC {
    const h = this.hojaDe(a);
    const pestana = this.pestanas[h];
    if (this.faltan.length > 0) return PENDIENTE;
    if (!pestana) return sinHoja(a);
    const { r0, r1, c0, c1 } = cajaDe(pestana, a, b);
    if ((r1 - r0 + 1) * (c1 - c0 + 1) > MAX_RANGO) return DEMASIADO;
    const clave = `${h} ${r0} ${c0} ${c1}`;
    const antes = this.totales.get(clave);
    const total = antes && antes.hasta <= r1 + 1 ? antes : { suma: 0, n: 0, hasta: r0 };
    this.totales.set(clave, total);
    for (let r = total.hasta; r <= r1; r++) {
      let { suma, n } = total;
      for (let c = c0; c <= c1; c++) {
        const v = this.lee(h, r, c);
        if (typeof v === 'object') return v as ErrorHC;
        if (typeof v !== 'number') continue;
        suma += v;
        n++;
      }
      Object.assign(total, { suma, n, hasta: r + 1 });
    }
    return { suma: total.suma, n: total.n };
  }

  private guarda(
    { hoja, nuevas }: Pestana,
    r: number,
    c: number,
    vieja: CeldaCal,
    valor: ValorHC,
    calendario: Calendario | null,
  ): void {
    const texto = calendario && typeof valor === 'number' ? textoCalendario(valor, calendario) : null;
    const nueva = celdaConValor(valor, vieja[3]!, texto);
    // What did not change keeps its cell, its row, and the look that its file gave it.
    if (nueva[0] === vieja[0] && Object.is(nueva[1], vieja[1]) && (texto === null || texto === vieja[2])) return;
    const fila = (nuevas[r] ??= hoja.celdas[r]!.slice());
    fila[c] = nueva;
  }
}

const lugar = (h: number, r: number, c: number): number => (h * LIM.filas + r) * LIM.cols + c;
const sinHoja = ({ hoja }: Extremo): ErrorHC => error('#REF!', `no hay ninguna hoja llamada «${hoja}»`);

/** The rectangle between two ends, down to the last row in use. */
const cajaDe = ({ hoja }: Pestana, a: Extremo, b: Extremo) => ({
  r0: Math.min(a.r, b.r),
  r1: Math.min(Math.max(a.r, b.r), hoja.nfil - 1),
  c0: Math.min(a.c, b.c),
  c1: Math.max(a.c, b.c),
});

function cierra({ hoja, formulas, nuevas }: Pestana): HojaCal {
  const celdas = nuevas.length === 0 ? hoja.celdas : hoja.celdas.map((fila, r) => nuevas[r] ?? fila);
  recuerda(celdas, formulas);
  return nuevas.length === 0 ? hoja : hereda(hoja, { ...hoja, celdas });
}

/** The workbook with every formula's result as it is now. What does not change is shared with the old one. */
export const recalcula = <L extends Libro | null | undefined>(libro: L): L =>
  (libro?.hojas ? new Recalculo(libro).calcula() : libro) as L;
