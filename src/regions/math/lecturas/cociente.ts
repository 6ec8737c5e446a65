import { llano } from '../../../core/comun/llano';
import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { isUnit } from '../../../core/unidades/registro';
import { argumento } from '../../../math/formulas/latex/lectores';

/** Something that was read one way, and the formula that means the other. */
export interface OtraLectura {
  /** How the button calls it. */
  unidad: string;
  latex: string;
  aviso: string;
  ayuda?: string;
  /** The formula tells that it was probably meant. */
  aLaVista?: boolean;
}

const FUNCION = /\\(?:operatorname\{(?:\\mathrm\{)?([a-z]+)\}*|([a-z]+))(?:[_^](?:\{[^{}]*\}|[^\\{]))*\s*\\frac/g;
const SUELTA = /^(?:ln|log|a?(?:sin|cos|tan|cot)h?|sen|tg|ctg|senh|tgh|exp)$/;
const UN_NUMERO = /^(?:\d|\{,\}|\.)+$/;

/** ln 2 and log 5 are numbers that people know; ln 1 is none. */
const vaSolo = (nombre: string, numerador: string): boolean =>
  /^(?:ln|log)$/.test(nombre) && UN_NUMERO.test(numerador) && numerador !== '1';

/** ½ab·sen C is the area of a triangle. Half an angle stands behind one length alone, as in 2r·sen α/2. */
const DOS_LADOS = /(?<![a-zA-Z\\])(?:[a-z](?:_\w)?(?:\\cdot|\\,|\s)*){2}$/;
const esArea = (antes: string, nombre: string, abajo: string): boolean =>
  /^(?:sen|sin)$/.test(nombre) && abajo === '2' && DOS_LADOS.test(antes);

/** sen A/3 = sen B/5: in the law of sines each side of the triangle divides a sine. */
const ANGULO = /^(?:[A-Z]|\\(?:alpha|beta|gamma) ?|[\d.]+\\degree ?)$/;
const esTeorema = (latex: string, nombre: string, arriba: string): boolean =>
  /^(?:sen|sin)$/.test(nombre) &&
  ANGULO.test(arriba) &&
  (latex.match(/\\frac/g)?.length ?? 0) > 1 &&
  /(?:sen|sin)(?![a-z]).*=.*(?:sen|sin)(?![a-z])/.test(latex);

export const CIFRAS = String.raw`(?:\d|\{,\}|\.)+`;
/** «(B+b)», with at most fractions and powers inside. */
const SIN_OTROS = String.raw`(?:(?!\\left|\\right)[\s\S])*`;
const PARENTESIS = String.raw`\\left\(${SIN_OTROS}(?:\\left\(${SIN_OTROS}\\right\)${SIN_OTROS})*\\right\)`;
const LETRAS = String.raw`(?=\\?[a-zA-Z])(?:${PARENTESIS}|[a-zA-Z]|\\(?!left|cdot|times|frac|sqrt|mathrm|operatorname)[a-z]+(?![a-z])\s?|[_^](?:\w|\{[^{}]*\})|\\,)+`;
/** «1/2bh», «2/3x», «4/3πr³», «1/2(B+b)h»: the stroke took the letters with the number. Who means that writes parentheses. */
const COEFICIENTE = new RegExp(String.raw`\\frac(\d|\{${CIFRAS}\})\{(${CIFRAS})(${LETRAS})\}`);
/** «h/2(B+b)», «n/2(a_1+a_n)». But b/2a is what it says. */
const FACTOR = new RegExp(String.raw`\\frac(\w|\{(?:[^{}]|\{[^{}]*\})*\})\{(${CIFRAS})(?=\\left)(${LETRAS})\}`);
/** «12:2(1+2)»: at school from left to right. */
const ENTRE = new RegExp(String.raw`(${CIFRAS})(:|\\div\s*)(${CIFRAS})(?=\\left\()(${LETRAS})`);

const GRIEGAS = new Map([...GRIEGA_A_LATEX].map(([letra, orden]) => [orden, letra]));
export const aLaVista = (latex: string): string =>
  latex
    .replace(/\\(?:left|right)(?![a-z])/g, '')
    .replace(/\\frac(?:(\w)(\w)|\{([^{}]*)\}\{([^{}]*)\})/g, '$1$3/$2$4')
    .replace(/\\cdot(?![a-z])\s*/g, '·')
    .replace(/\\([a-z]+)\s?/g, (_, orden: string) => GRIEGAS.get(orden) ?? orden)
    .replace(/\\,|[{}]/g, '');

/** The same formula with the fraction as a factor before its letters; null when there is none. */
export function comoCoeficiente(latex: string): (OtraLectura & { letras: string }) | null {
  const [todo, n, entre, m, dentro] = ENTRE.exec(latex) ?? [];
  if (todo) {
    const [a, b, c] = [n!, m!, dentro!].map(aLaVista) as [string, string, string];
    return {
      unidad: `(${a}:${b})·${c}`,
      letras: c,
      latex: latex.replace(todo, () => `${n}${entre}${m}\\cdot${dentro}`),
      aviso: `«${a}:${b}${c}» se leyó como ${a}:(${b}·${c}).`,
      ayuda: 'Divide primero, de izquierda a derecha',
    };
  }
  const [escrito, arriba, abajo, letras] = COEFICIENTE.exec(latex) ?? FACTOR.exec(latex) ?? [];
  // 1/2π and 1/4πε₀ are laws
  if (!escrito || (/^\{?1\}?$/.test(arriba!) && /^[24]$/.test(abajo!) && letras!.startsWith('\\pi'))) return null;
  const [a, b, c] = [arriba!, abajo!, letras!].map(aLaVista) as [string, string, string];
  return {
    unidad: `(${a}/${b})·${c}`,
    letras: c,
    latex: latex.replace(escrito, () => `\\frac{${arriba!.replace(/^\{(.*)\}$/s, '$1')}}{${abajo}}${letras}`),
    aviso: `«${a}/${b}${c}» se leyó como ${a}/(${b}${c}), como está dibujado. Si «${c}» multiplica a la fracción, escribe (${a}/${b})·${c}.`,
    ayuda: 'La fracción tomó también las letras: pulsa si iban fuera',
  };
}

/**
 * «ln 2/T» is drawn and read as ln(2/T), and may have been meant as (ln 2)/T. Null where nobody doubts it: in cos(π/3) only
 * the drawn reading makes sense. `conUnidades`: it failed, since the argument has units.
 */
export function comoCociente(latex: string, conUnidades: boolean): OtraLectura | null {
  for (const m of latex.matchAll(FUNCION)) {
    const nombre = m[1] ?? m[2]!;
    if (!SUELTA.test(nombre)) continue;
    const desde = m.index + m[0].length;
    const arriba = argumento(latex, desde);
    const abajo = argumento(latex, arriba.fin);
    const deArea = esArea(latex.slice(0, m.index), nombre, abajo.txt);
    const deTriangulo = deArea || esTeorema(latex, nombre, arriba.txt);
    if (!conUnidades && !vaSolo(nombre, arriba.txt) && !deTriangulo) continue;
    const funcion = m[0].slice(0, -'\\frac'.length);
    const [f, a, b] = [funcion.includes('^2') ? `${nombre}²` : nombre, arriba.txt, abajo.txt].map((t) =>
      llano(t.replaceAll('{,}', ',')),
    ) as [string, string, string];
    return {
      unidad: `(${f} ${a})/${b}`,
      latex: `${latex.slice(0, m.index)}\\frac{${funcion}${arriba.txt}}{${abajo.txt}}${latex.slice(abajo.fin)}`,
      aviso: `«${f} ${a}/${b}» se leyó como ${f}(${a}/${b}), como está dibujado. Si querías dividir después, escribe (${f} ${a})/${b}.`,
      ayuda: 'La función tomó la fracción entera: pulsa si querías dividir su resultado',
      ...(deTriangulo && { aLaVista: true }),
    };
  }
  return null;
}

const NUMERO_GRANDE = new RegExp(
  String.raw`(\\(?:log|ln)(?:_(?:\d|\{\d+\}))?)\s*(${CIFRAS})(\\cdot|\\times)\s*(10\^(?:\d|\{-?\d+\}))`,
);

/** «log 2,5·10^-3»: the function ends at the sign of the product, though it is one number. */
export function comoArgumento(latex: string): OtraLectura | null {
  const [escrito, funcion, cifras, por, potencia] = NUMERO_GRANDE.exec(latex) ?? [];
  if (!escrito) return null;
  const [f, a, p] = [funcion!, cifras!, potencia!].map((t) => llano(t.replaceAll('{,}', ',')).replaceAll(' ', ''));
  return {
    unidad: `${f}(${a}·${p})`,
    latex: latex.replace(escrito, () => `${funcion}\\left(${cifras}${por}${potencia}\\right)`),
    aviso: `La función tomó solo el ${a}, y su resultado se multiplicó por ${p}. Para tomar el número entero escribe ${f}(${a}·${p}).`,
    ayuda: 'Pone el número entero entre paréntesis',
  };
}

/** What a power stands on. */
export const BASE = String.raw`(?:${PARENTESIS}|${CIFRAS}|[a-zA-Z](?:_(?:\w|\{\w+\}))?)`;
/** «8^1/3», «10^β/10», «2^t/T»: the stroke went below the power. */
const ELEVADO = new RegExp(
  String.raw`\\frac\{((?:[^{}]|\{[^{}]*\})*?(${BASE}))\^(?:([a-zA-Z\d])|\{(-?(?:${CIFRAS}|\\?[a-zA-Z]+(?:_\w)?\s*))\})\}(\d|[A-Z]|\{(?:${CIFRAS}|\\?[a-zA-Z]+(?:_(?:\w|\{[^{}]*\}))?\s*)\})`,
  'g',
);
const MITAD = /^(?:2|0\{,\}5|\\left\(\\frac(?:12|\{1\}\{2\})\\right\)|\\left\(0\{,\}5\\right\))$/;

/** «27^2/3»: a number that has such a root. */
function tieneRaiz(base: string, exponente: number, indice: number): boolean {
  const raiz = Math.round(Number(base) ** (1 / indice));
  return indice > 1 && exponente % indice !== 0 && raiz > 1 && raiz ** indice === Number(base);
}

const INTERES = /^(?:1\{,\}\d+|\\left\(1(?:\+|\{,\}).*)$/s;

/**
 * «80·0,5^6/2», «100·2^-15/5», «N₀·2^t/3», «12·e^-3/2», «1000·1,05^6/12»: what halves or doubles so many times,
 * dies away, or pays interest for a part of the year. In 0,5³/3 and 0,5²/4 the power itself is divided.
 */
function esPlazo(base: string, exponente: string, abajo: string, antes: string): boolean {
  if (INTERES.test(base)) return /^(?:12|36[05])$/.test(abajo);
  if (base === 'e') return exponente.startsWith('-');
  // the 0,5³/6 of Poisson
  if (/e\^\{-/.test(antes)) return false;
  if (!MITAD.test(base) || !/^\d/.test(abajo) || exponente === '2' || exponente === abajo) return false;
  return base !== '2' || (/^-|^t$/.test(exponente) && /\\cdot\s*$/.test(antes));
}

/** Nobody writes an exponent 1 for itself, nor 10^β beside another 10; what is halved in a time T is not divided by it. */
function vaEntero(base: string, exponente: string, abajo: string): boolean {
  if (/^-?1$/.test(exponente)) return /^\d+$/.test(abajo);
  if (/^-?\d/.test(exponente)) return /^-?\d$/.test(exponente) && tieneRaiz(base, Number(exponente), Number(abajo));
  if (base === '10') return /^[12]0$/.test(abajo);
  return /^-?t$/.test(exponente) && MITAD.test(base) && /^(?:T|t_|\\tau)/.test(abajo);
}

/** Any power above a stroke, as the other steps of a chain have it. */
const EN_PASO = new RegExp(
  String.raw`\\frac\{((?:[^{}]|\{[^{}]*\})*?(${BASE}))\^(\w|\{(?:[^{}]|\{[^{}]*\})*\})\}(\w|\{(?:[^{}]|\{[^{}]*\})*\})`,
);
export const sinLlaves = (t: string): string => t.replace(/^\{(.*)\}$/s, '$1').trim();
const esLetra = (base: string): boolean => /^[a-zA-Z]/.test(base);

/** «N = N₀·2^t/T = 800·2^15/5»: what one step means, the others do. */
const enCadaPaso = (latex: string, base: string): string =>
  latex
    .split('=')
    .map((paso) =>
      paso.replace(EN_PASO, (escrito: string, hasta: string, suya: string, n: string, abajo: string, en: number) => {
        if (suya !== base && !esLetra(suya) && !esLetra(base)) return escrito;
        const [, signo = '', arriba = ''] = /^(-?)(.*)$/s.exec(sinLlaves(n))!;
        const blanco = esLetra(hasta) && /\\[a-z]+$/.test(paso.slice(0, en)) ? ' ' : '';
        return `${blanco}${hasta}^{${signo}\\frac{${arriba}}{${sinLlaves(abajo)}}}`;
      }),
    )
    .join('=');

/** «N₀/2^t/T», «800/2^24/8»: both strokes went below the power. */
const BAJO_POTENCIA = new RegExp(
  String.raw`(\\frac)\{\\frac(\w|\{(?:[^{}]|\{[^{}]*\})*\})\{(${BASE})\^(?:(\w)|\{(\d+)\}|\{([a-z])\})\}\}(\w|\{(?:${CIFRAS}|\\?[a-zA-Z]+(?:_(?:\w|\{[^{}]*\}))?\s*)\})`,
);

function comoExponenteDebajo(latex: string): (OtraLectura & { seguro: boolean }) | null {
  const [escrito, raya, arriba = '', base = '', corto, cifras, letra, n = ''] = BAJO_POTENCIA.exec(latex) ?? [];
  const [exponente, abajo] = [corto ?? cifras ?? letra ?? '', sinLlaves(n)];
  // the 64/2³/4 of an exercise goes from left to right
  const enPlazos = /^\d\d/.test(exponente) && /^\d/.test(abajo) && base === '2' && Number(exponente) > Number(abajo);
  if (!escrito || !(enPlazos || vaEntero(base, exponente, abajo))) return null;
  const [a, b, e, t] = [sinLlaves(arriba), base, exponente, abajo].map(aLaVista) as [string, string, string, string];
  return {
    unidad: `${a}/${b}^(${e}/${t})`,
    seguro: true,
    latex: latex.replace(escrito, () => `${raya}${arriba}{${base}^{\\frac{${exponente}}{${abajo}}}}`),
    aviso: `«${b}^${e}/${t}» se leyó como (${b}^${e})/${t}, como está dibujado. Para elevar a la fracción escribe ${b}^(${e}/${t}).`,
    ayuda: 'Pone toda la fracción en el exponente',
    aLaVista: true,
  };
}

/** The same formula with the fraction as exponent; null when there is none. */
export function comoExponente(latex: string): (OtraLectura & { seguro: boolean }) | null {
  const debajo = comoExponenteDebajo(latex);
  if (debajo) return debajo;
  for (const { index, 1: hasta = '', 2: base = '', 3: corto, 4: largo, 5: n = '' } of latex.matchAll(ELEVADO)) {
    const [arriba, abajo] = [(corto ?? largo ?? '').trim(), sinLlaves(n)];
    const enPlazos =
      /^-?(?:\d|t$)/.test(arriba) && hasta === base && esPlazo(base, arriba, abajo, latex.slice(0, index));
    if (!enPlazos && !vaEntero(/^-?[2-9]$/.test(arriba) ? hasta : base, arriba, abajo)) continue;
    const [b, exponente, raiz] = [base, arriba, abajo].map(aLaVista) as [string, string, string];
    return {
      unidad: `${b}^(${exponente}/${raiz})`,
      seguro: enPlazos || !arriba.startsWith('-'),
      latex: enCadaPaso(latex, base),
      aviso: `«${b}^${exponente}/${raiz}» se leyó como (${b}^${exponente})/${raiz}, como está dibujado. Para elevar a la fracción escribe ${b}^(${exponente}/${raiz}).`,
      ayuda: 'Pone toda la fracción en el exponente',
      ...((enPlazos || !/^-?\d$/.test(arriba)) && { aLaVista: true }),
    };
  }
  return null;
}

/** A part that has a name: «1/2 kg», «3/4 L». */
const esParte = (arriba: string, abajo: string): boolean =>
  Number(arriba) < Number(abajo) && /^(?:[2-9]|10|100|1000)$/.test(abajo);

const PARTE_DE_UNIDAD = new RegExp(
  String.raw`\\frac(?:(\d)(\d)|(\d)\{(${CIFRAS})\}|\{(${CIFRAS})\}(\d)|\{(${CIFRAS})\}\{(${CIFRAS})\})(?:\\,)*([a-zA-Z]+|\\mathrm\{[a-zA-Z]+\})((?:\^(?:\d|\{-?\d+\}))?)(?![a-zA-Z_(]|\\left|\s*\\,[a-zA-Z])`,
  'g',
);

/** «1/20 cm − 1/30 cm», «100/2,5 min»: parts of a unit, or numbers divided by quantities. Null where nobody doubts it. */
export function comoDivisor(latex: string): OtraLectura | null {
  let primera: string[] | undefined;
  const otro = latex.replace(PARTE_DE_UNIDAD, (escrito, ...grupos: (string | undefined)[]) => {
    const [arriba, abajo] = grupos.slice(0, 8).filter((g) => g !== undefined) as [string, string];
    const [unidad, potencia] = grupos.slice(8, 10) as [string, string];
    const nombre = unidad.replace(/^\\mathrm\{(.*)\}$/, '$1');
    if (!isUnit(nombre) || esParte(arriba, abajo)) return escrito;
    primera ??= [arriba, abajo, nombre + potencia].map((t) => llano(t.replaceAll('{,}', ',')));
    return `\\frac{${arriba}}{${abajo}\\,${unidad}${potencia}}`;
  });
  if (!primera) return null;
  const [a, b, u] = primera;
  return {
    unidad: `${a}/(${b} ${u})`,
    latex: otro,
    aviso: `«${a}/${b} ${u}» se leyó como (${a}/${b}) ${u}.`,
    ayuda: 'Pone la unidad debajo de la raya, con su número',
  };
}
