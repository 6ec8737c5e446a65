import { AST } from '../../../../core/lenguaje';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { OpcionesLectura } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/registro';
import { leeCaso, leeEn, type Prueba } from '../lee/caso';
import { comparaArriba, literal, parteArriba, sacaTextos } from '../lee/comillas';
import { condicion } from '../lee/condicion';
import { leeRenglon } from '../lee/renglon';
import type { Condicion } from '../tipos';
import { textoTex } from './campo';
import { exprATex, nombreTex } from './expresion';

export type TipoCampo = 'linea' | 'cond' | 'caso' | 'en' | 'valor';

const SIGNO: Readonly<Record<string, string>> = { '≤': '\\le ', '≥': '\\ge ', '≠': '\\ne ' };
const signo = (op: string): string => SIGNO[op] ?? op;
const parentesis = (tex: string): string => `\\left(${tex}\\right)`;
const ASIGNA = '\\coloneq ';

/** Writes the fields of a program, whose own names are no units. */
class Campos {
  constructor(
    private readonly propios: ReadonlySet<string>,
    private readonly opciones: OpcionesLectura,
  ) {}

  valor = (txt: string): string => {
    const lit = literal(txt);
    if (lit !== null) return textoTex(lit);
    const { txt: sinTextos, lits } = sacaTextos(txt, 0);
    const st = AST.parse(sinTextos, this.opciones);
    if (st.type === 'define' || st.type === 'symbolic') throw new Error(`sin LaTeX para ${st.type}`);
    const partes = nodosDe(st.type === 'eval' && st.alt ? st.alt : st);
    return partes
      .map((n) => exprATex(n, this.propios))
      .join('=')
      .replace(/_tx(\d+)/g, (_, k: string) => textoTex(lits[Number(k)]!));
  };

  private comparacion(txt: string): string {
    const corte = comparaArriba(txt);
    if (!corte) return this.valor(txt);
    return this.valor(txt.slice(0, corte.i)) + signo(corte.op) + this.valor(txt.slice(corte.i + corte.largo));
  }

  private arbol = (c: Condicion): string => {
    if ('txt' in c) return this.comparacion(c.txt);
    if ('arg' in c) return `\\lnot ${c.arg.op === 'no' ? this.arbol(c.arg) : parentesis(this.arbol(c.arg))}`;
    if (c.op === 'o') return c.args.map(this.arbol).join('\\lor ');
    return c.args.map((a) => (a.op === 'o' ? parentesis(this.arbol(a)) : this.arbol(a))).join('\\land ');
  };

  private prueba = (p: Prueba): string => {
    if (p.tipo === 'otro') return '\\_';
    if (p.tipo === 'rango') return `${this.valor(p.a)}..${this.valor(p.b)}`;
    return (p.tipo === 'cmp' ? signo(p.op) : '') + this.valor(p.txt);
  };

  private renglon(txt: string): string {
    const r = leeRenglon(txt);
    if (r.tipo === 'texto') return nombreTex(r.nombre) + ASIGNA + this.valor(r.txt);
    if (r.tipo === 'elemento') {
      const indices = parteArriba(r.indices, ',').map(this.valor).join(',');
      return `${nombreTex(r.nombre)}\\left[${indices}\\right]${ASIGNA}${this.valor(r.expr)}`;
    }
    const corte = r.txt.indexOf(':=');
    if (corte < 0) return this.valor(r.txt);
    const st = AST.parse(r.txt.slice(0, corte + 2), this.opciones);
    if (st.type !== 'define') return this.valor(r.txt);
    const params = st.params ? parentesis(st.params.map(nombreTex).join(',')) : '';
    return nombreTex(st.name) + params + ASIGNA + this.valor(r.txt.slice(corte + 2));
  }

  readonly escribe: Readonly<Record<TipoCampo, (txt: string) => string>> = {
    valor: this.valor,
    linea: (txt) => this.renglon(txt),
    cond: (txt) => this.arbol(condicion(txt)),
    caso: (txt) => leeCaso(txt).map(this.prueba).join(','),
    en: (txt) => {
      const en = leeEn(txt);
      if (en.tipo === 'expr') return this.valor(en.txt);
      return en.tipo === 'lista' ? en.partes.map(this.valor).join(',') : `${this.valor(en.a)}..${this.valor(en.b)}`;
    },
  };
}

/** The LaTeX of a field from its plain text; the text itself when it cannot be written. */
export function aTex(
  txt: string,
  que: TipoCampo,
  propios: ReadonlySet<string> = new Set(),
  opciones: Pick<OpcionesLectura, 'isFunction'> = {},
): string {
  const limpio = txt.trim();
  if (!limpio) return '';
  const esUnidad = (n: string): boolean => isUnit(n) && !propios.has(n);
  try {
    return new Campos(propios, { ...opciones, isUnit: esUnidad, esVariable: (n) => propios.has(n) }).escribe[que](
      limpio,
    );
  } catch {
    return txt;
  }
}
