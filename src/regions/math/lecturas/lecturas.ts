import type { Motivo } from '../../../core/comun/errores';
import type { Clave } from '../../../core/evaluador/contexto';
import { puedePedirse } from '../../../core/evaluador/pedidas';
import { SIN_TEXTOS } from '../../../core/evaluador/textos';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { ASIGNA } from '../definiciones/forma';
import type { EstadoFormula } from '../vista';
import { conCorchetesQueAgrupan } from './datos/corchetes';
import { variosPuntos } from './datos/punto';
import { separaSinDuda } from './datos/separa-valores';
import { numerosIguales, sinPasos } from './ecuaciones/pasos';
import {
  comoEnClase,
  comoInecuaciones,
  comoSistema,
  conLlaves,
  conPuntoYComa,
  defineOtraCosa,
  ecuacionDeFuncion,
  esConcentracion,
  esSinFinal,
  esVectorEntreParentesis,
  pedidaConEcuacion,
  pedidaConNombre,
} from './otra-lectura';

/** Reads another formula in the place of this one. */
export type Lee = (latex: string) => Sentencia | null;

/**
 * What people write meaning something else than the formula language reads. Three lists, by the moment at which it shows.
 * Here and in `fallidas` the first row that knows the formula speaks; in `dudosas` each that does. A new rule is a row with
 * its examples, which are its tests. The two others come with the first formula.
 */
export interface Fila<De, A> {
  lee(de: De, lee: Lee): A | null;
  /** Each a sheet, line by line, and at the end what its last formula is read as or the words that it gets. */
  ejemplos: readonly (readonly string[])[];
}

const r = String.raw;

// --- it cannot be read as it stands ----------------------------------------------------------------------------

export interface Ilegible {
  latex: string;
  /** Why it could not be read. */
  motivo: Motivo | undefined;
}

/** Another formula that says it, or why there is none. */
export type OtraForma = { latex: string } | { sentencia: Sentencia } | { error: string };

const escrita = (latex: string): string => comoEnClase(conLlaves(latex)) ?? latex;
const conLatex = (latex: string | null | undefined): OtraForma | null => (latex ? { latex } : null);
/** A shorter formula, which may want another reading itself. */
const conSentencia = (latex: string | null | undefined, lee: Lee): OtraForma | null => {
  const sentencia = latex ? lee(latex) : null;
  return sentencia && { sentencia };
};
const conError = (es: boolean, error: string): OtraForma | null => (es ? { error } : null);

const COMPUESTAS = /(?<![a-zA-Z\\])([a-zA-Z](?:\\circ\s*[a-zA-Z])+)\\left\(/g;

/** A question with the name that was written in front of it. */
function conNombre(s: Sentencia, latex: string, lee: Lee): Sentencia {
  const escrito = s.type === 'eval' ? ASIGNA.exec(latex)?.[1] : undefined;
  const nombre = escrito === undefined ? null : lee(escrito);
  return nombre?.type === 'eval' && nombre.expr.type === 'id' ? ({ ...s, nombre: nombre.expr.name } as Sentencia) : s;
}

/** «1/R = 1/R₁ + 1/R₂ =» tells the R too. */
function conInversa(s: Sentencia, latex: string, lee: Lee): Sentencia {
  const [, largo, letra] = /^\\frac(?:1|\{1\})(?:\{([^=]*)\}|([a-zA-Z]))=/.exec(latex) ?? [];
  const abajo = lee(largo ?? letra ?? '');
  return s.type === 'eval' && !s.unit && abajo?.type === 'eval' && abajo.expr.type === 'id'
    ? { ...s, inversa: abajo.expr.name }
    : s;
}

export const ILEGIBLES: readonly Fila<Ilegible, OtraForma>[] = [
  {
    // brackets that only group
    lee: ({ latex }, lee) => conSentencia(conCorchetesQueAgrupan(latex), lee),
    ejemplos: [
      [
        r`3{,}5-\left\lbrack2,4-\left(1,2+0,8\right)\right\rbrack=`,
        r`3{,}5-\left\lbrack2{,}4-\left(1{,}2+0{,}8\right)\right\rbrack=`,
      ],
      [
        r`\left\lbrack5,4-\left(\frac87,38+2^1,5\right)\right\rbrack\cdot6,\frac{11}{2}=`,
        r`\left\lbrack5{,}4-\left(\frac{8}{7{,}38}+2^{1{,}5}\right)\right\rbrack\cdot\frac{6{,}11}{2}=`,
      ],
    ],
  },
  {
    // the name of what is asked for
    lee({ latex }, lee) {
      const pedida = pedidaConNombre(latex, comoSistema(escrita(latex)) !== null);
      const sentencia = pedida ? lee(pedida) : null;
      if (sentencia?.type === 'equation') return puedePedirse(sentencia.right) ? { sentencia } : null;
      return sentencia?.type === 'eval' ? { sentencia: conNombre(sentencia, latex, lee) } : null;
    },
    ejemplos: [
      [r`v=\sqrt{2\cdot8}=`, r`\sqrt{2\cdot8}=`],
      ['v=2{,}5m/s=km/h', '2{,}5m/s=km/h'],
      [r`d=\frac{5\,kg}{2\,L}=\frac{kg}{m3}`, r`\frac{5\,kg}{2\,L}=\frac{kg}{m3}`],
      [r`m=\frac{Q}{L}=g`, r`\frac{Q}{L}=g`],
      ['f3=3f=Hz', '3f=Hz'],
      [r`w=\frac ab=\%`, r`\frac ab=\%`],
    ],
  },
  {
    lee: ({ latex }, lee) => conSentencia(comoSistema(escrita(latex)) === null ? sinPasos(latex) : null, lee),
    ejemplos: [
      [r`v=\frac dt=\frac{100m}{20s}=`, r`\frac{100m}{20s}=`],
      [r`v=\frac dt=\frac{100m}{20s}=\frac{km}{h}`, r`\frac{100m}{20s}=\frac{km}{h}`],
      [r`E_p\coloneq m\cdot g\cdot h=5\cdot9{,}8\cdot20=`, r`E_p\coloneq5\cdot9{,}8\cdot20=`],
      [r`c^2=a^2+b^2=3^2+4^2=`, r`3^2+4^2=`],
      [r`b^2-4ac=5^2-4\cdot6=`, r`5^2-4\cdot6=`],
      [r`3\cdot\left(2+5\right)-4=3\cdot7-4=21-4=`, r`21-4=`],
    ],
  },
  {
    // «P(X = 2) = C(10, 2)·0,2²·0,8⁸ =»: what is asked for is the value of the right side
    lee: ({ latex }, lee) =>
      conSentencia(
        /^\s*(?:[Pp](?:\\left\([^()]*(?:[=<>]|\\[gl]e)[^()]*\\right\)|_\{de[^{}]*\})\s*=)+([^=]+=)\s*$/.exec(
          latex,
        )?.[1],
        lee,
      ),
    ejemplos: [
      [r`P\left(X=0\right)=0{,}8^{10}=`, '0{,}8^{10}='],
      [r`P\left(X>\mu+5\right)=P\left(Z>1{,}25\right)=1-0{,}8944=`, '1-0{,}8944='],
      [r`P\left(x=3\right)=C\left(10;3\right)\cdot0{,}5^{10}=`, r`C\left(10,3\right)\cdot0{,}5^{10}=`],
    ],
  },
  {
    lee({ latex }, lee) {
      const pedida = conSentencia(pedidaConEcuacion(latex), lee);
      return pedida && 'sentencia' in pedida ? { sentencia: conInversa(pedida.sentencia, latex, lee) } : pedida;
    },
    ejemplos: [[r`c^2=3^2+4^2-2\cdot3=`, r`3^2+4^2-2\cdot3=`]],
  },
  {
    // «³√8»
    lee({ latex }) {
      const otra = latex.replace(/(?<=^|[=+\-({]|\\(?:cdot|coloneq)\s*)\^\{?(\d)\}?\\sqrt(?!\[)/g, '\\sqrt[$1]');
      return otra === latex ? null : { latex: otra };
    },
    ejemplos: [[r`2\cdot^3\sqrt{8}=`, r`2\cdot\sqrt[3]{8}=`]],
  },
  {
    // «v = ?»
    lee: ({ latex }) => conLatex(/^[^=]+=(?=\s*¿?\?\s*$)/.exec(latex)?.[0]),
    ejemplos: [['2+3=?', '2+3=']],
  },
  {
    // «f∘g(4)»
    lee: ({ latex }) =>
      conLatex(
        /(?<!\\left\()[a-zA-Z]\\circ/.test(latex) ? latex.replace(COMPUESTAS, String.raw`\left($1\right)\left(`) : null,
      ),
    ejemplos: [[r`1+f\circ g\left(4\right)=`, r`1+\left(f\circ g\right)\left(4\right)=`]],
  },
  {
    lee: ({ latex }) => conLatex(ecuacionDeFuncion(latex)),
    ejemplos: [
      [r`f\left(x\right)=x^2-5x+6=0`, 'x^2-5x+6=0'],
      [r`\Sigma F_{x}=T-P=0`, 'T-P=0'],
    ],
  },
  {
    lee: ({ latex, motivo }) =>
      conError(
        motivo?.clase === 'esperaba-otro' && /[,;]/.test(motivo.signo) && esVectorEntreParentesis(escrita(latex)),
        'Un vector se escribe entre corchetes: [1, 2, 3], no (1, 2, 3).',
      ),
    ejemplos: [[r`u\coloneq\left(1,2,3\right)`, 'Un vector se escribe entre corchetes']],
  },
  {
    lee: ({ latex }) => conLatex(comoSistema(escrita(latex))),
    ejemplos: [
      ['2x+y=5,x-y=1', r`\begin{cases}2x+y=5\\x-y=1\end{cases}`],
      ['2x=3y=4z;x+y+z=13', r`\begin{cases}2x=3y\\3y=4z\\x+y+z=13\end{cases}`],
      [r`\frac x2=\frac y3=\frac z5`, r`\begin{cases}\frac x2=\frac y3\\\frac y3=\frac z5\end{cases}`],
      ['3x-2y=7{,}5;x+y=5', r`\begin{cases}3x-2y=7{,}5\\x+y=5\end{cases}`],
    ],
  },
  {
    lee: ({ latex }) => conLatex(comoInecuaciones(escrita(latex))),
    ejemplos: [['2x+1>5,x<10', r`2x+1>5\land x<10`]],
  },
  {
    // a blank parts numbers where data are meant
    lee: ({ latex }) => conLatex(separaSinDuda(escrita(latex))),
    ejemplos: [
      [r`media\left(\left\lbrack5\,6\right\rbrack\right)=`, r`media\left(\left\lbrack5;6\right\rbrack\right)=`],
      [r`media\left(5,5\,6,5\,7\right)=`, r`media\left(5{,}5,6{,}5,7\right)=`],
      [r`máximo\left(150\,160\,170\right)=`, r`máximo\left(150,160,170\right)=`],
      [r`percentil\left(150\,160\,170;50\right)=`, r`percentil\left(150,160,170,50\right)=`],
      [r`d\coloneq\left\lbrack1\,2\right\rbrack`, r`d\coloneq\left\lbrack1;2\right\rbrack`],
    ],
  },
  {
    lee: ({ latex }) => conLatex(conPuntoYComa(escrita(latex))),
    ejemplos: [
      [r`media\left(2,5;3,5\right)=`, r`media\left(2{,}5,3{,}5\right)=`],
      [r`atan2\left(4{,}3;8{,}7\right)=`, r`atan2\left(4{,}3,8{,}7\right)=`],
      [r`max\left(\ln\left(5\right);1,5\right)=`, r`max\left(\ln\left(5\right),1{,}5\right)=`],
      [
        r`dot\left(\left\lbrack1,2\right\rbrack;\left\lbrack3,4\right\rbrack\right)=`,
        r`dot\left(\left\lbrack1,2\right\rbrack,\left\lbrack3,4\right\rbrack\right)=`,
      ],
    ],
  },
  {
    lee: ({ latex }) => conLatex(comoEnClase(conLlaves(latex))),
    ejemplos: [
      ['12:4=', r`12\div 4=`],
      [r`\left|-12\right|:4=`, r`\left|-12\right|\div 4=`],
      [r`a)\;2x=6`, '2x=6'],
      ['r:y=2x+1', 'y=2x+1'],
      ['s:x=1+2t', 'x=1+2t'],
      [r`\pi\equiv x+y+z=1`, 'x+y+z=1'],
      ['a:x=3', r`a\div x=3`],
      ['a:2x=4', '2x=4'],
      ['r:x=1+2t,y=2-t,z=3t', 'x=1+2t,y=2-t,z=3t'],
      [r`12:3=x:5\to`, r`12\div 3=x\div 5\to`],
      ['1.234{,}5+1=', '1234{,}5+1='],
      [r`\lim\left(x\to3\right)x^2=`, r`\lim_{x\to3}x^2=`],
      [r`\lim\left(\theta\to0\right)\theta=`, r`\lim_{\theta\to0}\theta=`],
      [r`\beta:4=3`, r`\beta\div 4=3`],
      [r`lím\left(x\to3\right)x^2=`, r`\lim_{x\to3}x^2=`],
      ['1{,}234.5+1=', '1234.5+1='],
      [r`0{,}333\ldots\cdot3=`, r`\frac{3}{9}\cdot3=`],
    ],
  },
  {
    lee: ({ latex }) => conLatex(numerosIguales(latex)),
    ejemplos: [
      ['h^2=a^2+b^2=3^2+4^2=25', '3^2+4^2=25'],
      ['3^2+4^2=25=5^2', r`\left(3^2+4^2=25\right)\land \left(25=5^2\right)`],
      [r`\sin\alpha=\frac23=0{,}67`, r`redondea\left(\frac23,2\right)=0{,}67`],
    ],
  },
  {
    lee: ({ latex, motivo }) =>
      conError(
        defineOtraCosa(latex, motivo),
        'Delante de «:=» va un nombre y nada más: letras y, si hace falta, un subíndice, como s_2 o c_H.',
      ),
    ejemplos: [[r`\left\lbrack h\right\rbrack\coloneq2`, 'Delante de «:=» va un nombre']],
  },
  {
    lee: ({ latex }) =>
      conError(
        esSinFinal(latex),
        'Detrás de «…» no se sabe qué cifras siguen: escribe las que hagan falta, 3,1416, o una fracción, como 1/3 por 0,333…',
      ),
    ejemplos: [['3{,}14...=', 'no se sabe qué cifras siguen']],
  },
  {
    // a text between quotes; behind a digit the sign says seconds of arc
    lee: ({ latex }) => conError(/(?<!\d)["“]\p{L}[^"”]*["”]/u.test(latex), SIN_TEXTOS),
    ejemplos: [['"lunes"=', 'no se escriben textos']],
  },
  {
    lee: ({ latex }) =>
      conError(
        variosPuntos(latex) !== null,
        'Cada punto se define en una fórmula suya: P := [2, 3] y, en la línea de abajo, Q := [5, 7].',
      ),
    ejemplos: [[r`P\left(2,3\right),Q\left(5,7\right)`, 'Cada punto se define en una fórmula suya']],
  },
  {
    lee: ({ latex }) =>
      conError(esConcentracion(latex), 'Una concentración se escribe con un nombre: c_H en lugar de [H⁺].'),
    ejemplos: [[r`pH=-\log\left\lbrack X+\right\rbrack`, 'Una concentración se escribe con un nombre']],
  },
];

// --- it was read, and has no value ---------------------------------------------------------------------------------

export interface Fallida {
  latex: string;
  e: EstadoFormula;
  mensaje: string;
  motivo: Motivo | undefined;
  /** The name whose missing value leaves the formula without its own. */
  falta: string | null;
}

/** What a press writes. */
export type Cambio = Omit<Otra, 'boton' | 'ayuda' | 'alMirar' | 'ademas'>;

/** A better explanation, or the change that a button makes. */
export type Remedio =
  /**
   * `sola`: to give the name a value would help nobody. `define`: the name that needs one. `pista`: nothing is wrong, and only
   * who looks at the formula reads it.
   */
  | { explica: string; sola?: true; define?: string; pista?: true }
  | ({ pide: string; boton?: string; ayuda: string; ademas?: Otra } & (Cambio | { todas: true }));

/** A row of the tables in `fallidas`. */
export type Fallo = Fila<Fallida, Remedio>;

// --- it has an answer, and may have been meant otherwise: `dudosas` ------------------------------------------------

/** A button: its words, and the formula that it writes, here or in the region that defines what was read. */
export interface Otra {
  boton: string;
  latex: string;
  ayuda: string;
  en?: string;
  /** The data of the sheet were written with «=»: all of them get their values. */
  todas?: true;
  /** Formulas of their own that go above it. */
  encima?: readonly string[];
  /** The region above which those go, where it is another one. */
  sobre?: string;
  /** What it writes is taken from equations above: one of their several answers, or they themselves as a system. */
  elegida?: true;
  /** What is said once it is pressed. */
  dice?: string;
  /** Its angles are degrees: the sign goes where each of them has its value. */
  grados?: true;
  /** Nobody but who looks at the formula sees the button. */
  alMirar?: true;
  /**
   * The sign with which it leaves out thousands. That can as well be asked once the value of a datum is stored, and withholds
   * no press for that.
   */
  miles?: '.' | ',';
  /** A third reading, in a button of its own. */
  ademas?: Otra;
}

export interface Duda {
  /** How it was read. */
  aviso?: string;
  /** Whether the words stay in sight when nobody looks at the formula, where `a-la-vista.ts` cannot tell. */
  aLaVista?: boolean;
  /** What else may have been meant. */
  otra?: Otra;
  /** The keys of the calculation's notices that are beside the point here. */
  calla?: readonly Clave[];
  /** It is told beside an error as well, in the pill: with these words, or with those of the notice. */
  pide?: string | true;
  /** The name that wants another value. */
  define?: string;
  /** What the formula comes to is a unit or a constant that only goes by the same name: these words stand in its place. */
  enSuLugar?: boolean;
}

/** A row of the tables in `dudosas`. */
export type Dudosa = Fila<EstadoFormula, Duda | readonly Duda[]>;
