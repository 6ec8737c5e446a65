import { nombreUnico } from '../../../core/grafo/nombres';
import { isUnit } from '../../../core/unidades/registro';
import { PASIVAS } from '../../../datos/piezas-circuito';
import type { ModeloCircuito, ModoAnalisis, Pieza, Valores } from '../comun/tipos';
import { type Expr, recorre } from '../ecuaciones/expresion';
import type { Sistema } from '../ecuaciones/tipos';
import { con, escalar, leeNombre, type Nombre, plano, tex } from './nombre';
import { papelDe, valorTex } from './valor';

export interface OpcionesNombres {
  valores?: Valores;
  modo?: ModoAnalisis;
  /** In rad/s: with it and the values, what is written shows itself in units of its size. */
  w?: number | null;
  /** What the rest of the sheet defines. */
  ocupados?: Iterable<string>;
  /** Ends every name that is defined, when the sheet has some of them already. */
  sufijo?: string;
  conBalance?: boolean;
  /** Every part with a value gets a name, and in alternating current ω too. */
  todas?: boolean;
  siempreOmega?: boolean;
}

export interface Definicion {
  nombre: Nombre;
  /** What stands after «:=». */
  tex: string;
  id: string;
  /** A reactance: what it gives is asked in ohms. */
  enOhmios?: true;
}

const SIN_VALOR: ReadonlySet<string> = new Set(['A', 'Vm', 'SW']);
const INDEPENDIENTES: ReadonlySet<string> = new Set(['V', 'sV', 'I']);
const GANANCIA: Readonly<Record<string, string>> = { VCVS: 'k', VCCS: 'g', CCVS: 'r', CCCS: 'beta' };

/** The parts that a system writes. */
function enUso(eq: Sistema, conBalance: boolean): Set<string> {
  const ids = new Set<string>();
  const mira = (e: Expr | null | undefined): void => {
    if (e) recorre(e, (x) => void ('id' in x && ids.add(x.id)));
  };
  for (const { coef, rhs } of eq.filas) [...coef, rhs].forEach(mira);
  for (const { expr } of eq.conocidos) mira(expr);
  if (conBalance) for (const { V, I } of Object.values(eq.piezas)) [V, I].forEach(mira);
  return ids;
}

/** How a block on the sheet calls the parts of a circuit: none twice, none like a unit, each with its definition. */
export class Nombres {
  readonly deId = new Map<string, { nombre: Nombre; reusa: boolean }>();
  readonly defs: Definicion[] = [];
  /** Without the letter that ends them. */
  readonly definidos: string[] = [];
  omega: Nombre | null = null;
  defOmega: Omit<Definicion, 'id'> | null = null;
  private readonly usados = new Set<string>();
  private readonly sufijo: string;
  /** Values that write ω mean the sheet's, when it has one. */
  private readonly omegaDeHoja: boolean;

  constructor(
    private readonly modelo: ModeloCircuito,
    eq: Sistema | null,
    private readonly opc: OpcionesNombres,
  ) {
    this.sufijo = opc.sufijo ?? '';
    this.omegaDeHoja = [...(opc.ocupados ?? [])].some((n) => nombreUnico(n) === 'omega');
    const ids = eq ? enUso(eq, opc.conBalance ?? false) : new Set<string>();
    const suyas = modelo.piezas.filter((p) => ids.has(p.id) || (opc.todas && !SIN_VALOR.has(p.tipo)));
    for (const p of suyas) this.reusa(p);
    const ca = (eq?.modo ?? opc.modo ?? modelo.analisis.modo) === 'ca';
    const resto = suyas.filter((p) => !this.deId.has(p.id));
    const conOmega = ca && (opc.siempreOmega || resto.some((p) => this.pideOmega(p)));
    if (conOmega) this.nombraOmega();
    for (const p of resto) this.nombra(p, ca);
  }

  tomado(n: Nombre): boolean {
    return this.usados.has(plano(n));
  }

  /** Takes the first free form of a name. */
  reserva(n: Nombre): Nombre {
    let libre = n;
    while (this.usados.has(plano(libre)) || isUnit(plano(libre))) libre = con(libre, 'p');
    this.usados.add(plano(libre));
    return libre;
  }

  /** The same for one that the block defines. */
  define(n: Nombre): Nombre {
    const libre = this.reserva(n);
    this.definidos.push(plano(libre));
    return this.conSufijo(libre);
  }

  conSufijo(n: Nombre): Nombre {
    return this.sufijo ? { ...con(n, this.sufijo), crudo: n } : n;
  }

  de(id: string): Nombre {
    return this.deId.get(id)!.nombre;
  }

  /** A part's value, with the ω of this circuit where the sheet has none. */
  valorDe(p: Pieza): string {
    const valor = valorTex(p.valor, p.tipo, this.modelo.analisis.convenio);
    return this.omega && !this.omegaDeHoja ? valor.replaceAll(/\\omega(?![A-Za-z_])/g, tex(this.omega)) : valor;
  }

  /** A value that is a variable of the sheet is that variable. */
  private reusa(p: Pieza): void {
    const suyo = INDEPENDIENTES.has(p.tipo) ? leeNombre(p.valor) : null;
    if (suyo) this.deId.set(p.id, { nombre: this.reserva(suyo), reusa: true });
  }

  private papel(p: Pieza): string | null {
    return papelDe(p, this.opc.valores ?? {});
  }

  private pideOmega(p: Pieza): boolean {
    const papel = this.papel(p);
    return (papel === p.tipo && (papel === 'L' || papel === 'C')) || /ω|\bomega\b/.test(p.valor);
  }

  private nombraOmega(): void {
    const { w, convenio } = this.modelo.analisis;
    const suyo = leeNombre(w);
    if (suyo) {
      this.omega = this.reserva(suyo);
      return;
    }
    this.omega = this.define(escalar('omega'));
    this.defOmega = { nombre: this.omega, tex: valorTex(w, undefined, convenio) };
  }

  private nombra(p: Pieza, ca: boolean): void {
    const nombre = this.define(this.nombreDe(p));
    this.deId.set(p.id, { nombre, reusa: false });
    const valor = this.valorDe(p);
    const papel = ca && p.tipo === this.papel(p) ? p.tipo : null;
    const w = this.omega && tex(this.omega);
    if (papel === 'L') this.defs.push({ nombre, tex: `i\\cdot ${w}\\cdot ${valor}`, id: p.id, enOhmios: true });
    else if (papel === 'C') {
      this.defs.push({ nombre, tex: `\\frac{1}{i\\cdot ${w}\\cdot ${valor}}`, id: p.id, enOhmios: true });
    } else this.defs.push({ nombre, tex: valor, id: p.id });
  }

  private nombreDe(p: Pieza): Nombre {
    const rotulo = leeNombre(p.rotulo);
    const { base = '', sub = '' } = rotulo ?? {};
    if (PASIVAS.has(p.tipo)) {
      if (!rotulo) return this.contado('Z');
      return base === 'Z' ? rotulo : escalar('Z', base + sub);
    }
    if (p.tipo === 'I') return this.conSub(rotulo && (base !== 'I' || sub) ? rotulo : escalar('I', 's'));
    if (p.tipo === 'V' || p.tipo === 'sV') return this.conSub(rotulo && base !== 'V' ? rotulo : escalar('E', sub));
    const ganancia = GANANCIA[p.tipo] ?? 'k';
    return sub ? escalar(ganancia, sub) : this.contado(ganancia);
  }

  /** The next number that no name has. */
  private contado(base: string): Nombre {
    let k = 1;
    while (this.usados.has(plano(escalar(base, String(k))))) k++;
    return escalar(base, String(k));
  }

  /** A second source without a number is E_1. */
  private conSub(n: Nombre): Nombre {
    return !n.sub && this.usados.has(plano(n)) ? escalar(n.base, '1') : n;
  }
}

/** Without those that are read as a subscript of their own, or look like a digit. */
const LETRAS = 'bcdefghjkmnpqrstuvwxyz';

/** The letter that keeps the names of a block apart from those of the sheet; none when they are apart already. */
export function sufijo(definidos: readonly string[], ocupados: Iterable<string>): string {
  const tomados = new Set([...ocupados].map(nombreUnico));
  const choca = (letra: string): boolean =>
    definidos.some((n) => tomados.has(letra && !n.includes('_') ? `${n}_${letra}` : n + letra));
  return ['', ...LETRAS].find((l) => !choca(l)) ?? 'z';
}
