import { DE_LEY } from '../../../core/evaluador/corrientes';
import { isUnit } from '../../../core/unidades/lee';
import { argumento, casa, LETRAS, nombreSubindice, nombreVar, orden } from './lectores';
import { ponGrados, ponPieza, ponUnidad, sitioDeUnidad } from './redonda';
import { NOMBRES } from './tablas';
import type { Lectura, Manejador, Trozo } from './tipos';

const ESCALA =
  /\s*(?:\\[,;: ]\s*(?=\\(?:mathrm|text)))?(?:\\(?:mathrm|text|operatorname) ?)?\{? ?([CFKR])(?![A-Za-z]) ?\}?/y;

/** "°": a temperature scale, an angle, or an angle with its minutes, which the plain text reads by itself. */
export function grado(c: Lectura) {
  c.i++;
  const escala = c.ll.unidades ? casa(ESCALA, c.s, c.i) : null;
  if (escala) {
    c.i += escala[0].length;
    ponUnidad(c, `deg${escala[1]}`);
  } else if (c.ll.unidades) ponGrados(c);
  else c.sal.postfijo('°', 'nada');
}

const TRAS_MU = /\s*(?:\\(?:mathrm|text|operatorname|mathit) ?\{ ?([A-Za-z]{1,3}) ?\}|([A-Za-z]{1,3})(?![A-Za-z_]))/y;
const OMEGA = /\s*\\Omega(?![A-Za-z])/y;
const PREFIJO_Y_OMEGA = /([kKMGTmunp])\s*\\Omega(?![A-Za-z])/y;

/**
 * μ is a letter; before an upright unit, or behind a number, it is the prefix. Behind "=" it may be either, μN in a law of
 * friction, and so may the μg of v²/2μg: the name as it stands lets the sheet's values tell.
 */
export const mu: Manejador = (c) => {
  const unidad = c.ll.unidades ? casa(TRAS_MU, c.s, c.i) : null;
  const simbolo = unidad && `u${unidad[1] ?? unidad[2]}`;
  if (simbolo && (unidad[1] || sitioDeUnidad(c)) && isUnit(simbolo)) {
    c.i += unidad[0].length;
    const letras = `μ${unidad[2]}`;
    const dudosa = !unidad[1] && c.sal.clase !== 'unidad' && (!c.sal.trasNumero || DE_LEY.has(letras));
    if (dudosa) c.sal.operando(letras, 'nombre');
    else ponUnidad(c, simbolo);
  } else if (unidad && simbolo === 'uM' && c.sal.trasNumero) {
    // 5 μM, a concentration
    c.i += unidad[0].length;
    c.sal.operando('μM', 'nombre');
  } else if (!ponOhmios(c, OMEGA, 'u')) c.sal.operando('mu', 'nombre');
};

/** kΩ and its like behind a number or an "=": false when they do not stand here. */
function ponOhmios(c: Lectura, patron: RegExp, prefijo?: string): boolean {
  const m = c.ll.unidades && sitioDeUnidad(c) ? casa(patron, c.s, c.i) : null;
  if (!m) return false;
  c.i += m[0].length;
  ponUnidad(c, `${prefijo ?? m[1]}Omega`);
  return true;
}

export const kiloohmios = (c: Lectura): boolean => ponOhmios(c, PREFIJO_Y_OMEGA);

const GRADOS_DE_DIFERENCIA = /(?:\\mathrm ?\{ ?)?°(?:\\(?:mathrm|text))? ?\{? ?([CF])(?![A-Za-z]) ?\}?/y;

/** Arrows and hats leave the name as it is: \vec{A}_7 is A_7. */
export const FLECHAS = ['vec', 'hat', 'overrightarrow', 'widehat', 'boldsymbol', 'bm'];

function nombreTras(s: string, i: number): Trozo | null {
  const letras = casa(LETRAS, s, i)?.[0];
  if (letras) return { txt: letras, fin: i + letras.length };
  const palabra = orden(s, i);
  if (NOMBRES.has(palabra)) return nombreVar(s, i);
  if (!FLECHAS.includes(palabra)) return null;
  const a = argumento(s, i + 1 + palabra.length);
  return { txt: nombreSubindice(a.txt) ?? '', fin: a.fin };
}

/** Δ is glued to the letter it stands before: ΔT and Δθ are one name, Δ·T and Δ\,T two. Δ°C is a unit. */
export const delta: Manejador = (c) => {
  const grados = c.ll.unidades ? casa(GRADOS_DE_DIFERENCIA, c.s, c.i) : null;
  if (grados) {
    c.i += grados[0].length;
    return ponUnidad(c, `delta${grados[1]}`);
  }
  const v = nombreTras(c.s, c.i);
  if (!v || !/^\p{L}/u.test(v.txt)) return c.sal.operando('Delta', 'nombre');
  c.i = v.fin;
  c.sal.operando(`Delta${v.txt}`, 'nombre');
};

/** ℝ and its like have no elements to list. */
export const conjuntoNumerico: Manejador = (c) => {
  const g = argumento(c.s, c.i);
  c.i = g.fin;
  c.ll.duda(
    'simbolo',
    `El conjunto «${g.txt.trim()}» solo se escribe: una fórmula trabaja con conjuntos finitos, como {1, 2, 3}.`,
    true,
  );
  c.sal.operando(`\\mathbb ${g.txt.trim()}`, 'nombre');
};

/** A command that only dresses its argument. */
export const contenido: Manejador = (c) => {
  const g = argumento(c.s, c.i);
  c.i = g.fin;
  ponPieza(c, g.txt);
};

/** A sign with a new spacing: \mathrel{=} */
export const signoVestido: Manejador = (c) => {
  const g = argumento(c.s, c.i);
  c.i = g.fin;
  c.sal.signo(c.ll.conv(g.txt).trim());
};

const DEFINE = /\s*:=/y;
const IGUALA = /\s*=\s*[^\s=]/y;

/**
 * A bar is the conjugate; in front of ":=" it makes a name of its own, x̄, which its readers then prefer. So it does in
 * «x̄ = 6», a mean, but not in «z̄ = 2 − 3i» nor in «S = V·ī =».
 */
export const conjugado: Manejador = (c) => {
  const g = argumento(c.s, c.i);
  c.i = g.fin;
  let dentro = c.ll.conv(g.txt).trim();
  const esNombre = /^[A-Za-z]\w*$/.test(dentro);
  if (esNombre && c.s[c.i] === '_') {
    const sub = argumento(c.s, c.i + 1);
    const nombre = nombreSubindice(sub.txt);
    if (nombre) {
      c.i = sub.fin;
      dentro += `_${nombre}`;
    }
  }
  const seIguala = c.sal.ultimoSigno === '' && /^[a-vxy](?:_|$)/.test(dentro) && casa(IGUALA, c.s, c.i);
  const seDa = seIguala || casa(DEFINE, c.s, c.i);
  if (esNombre && c.sal.clase === 'nada' && seDa) c.sal.operando(`${dentro}_bar`, 'nombre');
  else c.sal.operando(`overline(${dentro})`, 'llamada');
};

/** ẋ and ẍ are derivatives. */
export const punto =
  (marcas: string): Manejador =>
  (c, nombre) => {
    contenido(c, nombre);
    c.sal.postfijo(marcas, 'prima');
  };

export const MARCAS: Readonly<Record<string, string>> = {
  tilde: '\u0303',
  widetilde: '\u0303',
  acute: '\u0301',
  grave: '\u0300',
};

/** An accent that makes a letter of the alphabet gives that letter; otherwise it sets the name apart. */
export const letraConMarca: Manejador = (c, nombre) => {
  const a = argumento(c.s, c.i);
  c.i = a.fin;
  const letra = `${a.txt.trim()}${MARCAS[nombre]}`.normalize('NFC');
  c.sal.operando(letra.length === 1 ? letra : `${nombreSubindice(a.txt) ?? 'x'}_${nombre}`, 'nombre');
};
