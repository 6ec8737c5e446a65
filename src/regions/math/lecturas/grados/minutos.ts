import type { Duda } from '../lecturas';

const MENOR: Readonly<Record<string, string>> = { h: 'min', min: 's', m: 'cm', km: 'm', kg: 'g' };
const suma = (a: string, u: string, b: string): string =>
  String.raw`\left(${a}\,\mathrm{${u}}+${Number(b)}\,\mathrm{${MENOR[u]}}\right)`;

const TIEMPO = /(?<![\d}])(\d+)\{,\}([0-5]\d)(?:\\,)*(min|h)(?![a-zA-Z])/g;

/** «1'500», as some part the thousands. */
const MILES = /(?<![\d}])([1-9]\d{0,2})\{,\}(\d{3})(?!\d)/g;

function milesConComaAlta(latex: string): Duda | null {
  const [hallado] = latex.matchAll(MILES);
  if (!hallado) return null;
  const [, a, b] = hallado;
  return {
    aviso: `«${a}'${b}» se leyó como ${a},${b}, con coma decimal, no como ${a}${b}.`,
    otra: {
      boton: `Escribir ${a}${b}`,
      latex: latex.replace(MILES, '$1$2'),
      ayuda: 'El apóstrofo se leyó como la coma decimal: pulsa si separaba los miles',
    },
  };
}

/** «5'30 min», whose high comma the field has written as a decimal one, and the same as minutes and seconds. */
export function conComaAlta(latex: string): Duda | null {
  const [hallado] = latex.matchAll(TIEMPO);
  if (!hallado) return milesConComaAlta(latex);
  const [, entero, resto, unidad] = hallado as unknown as [string, string, string, 'min' | 'h'];
  const tiempo = `${entero} ${unidad} ${Number(resto)} ${MENOR[unidad]}`;
  return {
    aviso: `«${entero}'${resto} ${unidad}» se leyó como ${entero},${resto} ${unidad}, con coma decimal, no como ${tiempo}.`,
    otra: {
      boton: `Son ${tiempo}`,
      latex: latex.replace(TIEMPO, (_, a: string, b: string, u: string) => suma(a, u, b)),
      ayuda: 'El apóstrofo se leyó como la coma decimal: pulsa si separaba horas, minutos o segundos',
    },
  };
}

/** «1 h 30», «1 m 75», «5 km 300», whose second number has no unit. */
const SIN_UNIDAD = /(?<![\d}.,])(\d+)(?:\\,)*(h|min|m|k[mg](?=\\,\d{3}))\\,(\d{2,3})(?=\s*(?:$|[=+\-)}]|\\right))/;
/** «72º 30» */
const GRADOS = /(?<![\d}.,])(\d+)\\degree\s?([0-5]\d)(?=\s*(?:$|[=+\-)}]|\\right))/;
/** «1:30 h» */
const CON_DOS_PUNTOS = /(?<![\d}.,:])(\d+):([0-5]\d)(?:\\,)*(h|min)(?![a-zA-Z])/;

const HORA = String.raw`(\d{1,2}):([0-5]\d)`;
/** «10:45 − 8:20» */
const ENTRE_HORAS = new RegExp(String.raw`(?<![\d}.,:])${HORA}\s*([+-])\s*${HORA}(?![\d.,:]|\{,\})`);

function entreHoras(latex: string): Duda | null {
  const [escrito, h1, m1, signo, h2, m2] = ENTRE_HORAS.exec(latex) ?? [];
  if (!escrito) return null;
  const dicho = `${h1}:${m1} ${signo === '-' ? '−' : '+'} ${h2}:${m2}`;
  return {
    aviso: `«${dicho}» se leyó con divisiones, no con horas y minutos.`,
    aLaVista: true,
    otra: {
      boton: 'Son horas y minutos',
      latex: latex.replace(escrito, () => `${suma(h1!, 'h', m1!)}${signo}${suma(h2!, 'h', m2!)}`),
      ayuda: 'Escribe las dos unidades',
    },
  };
}

/** Times and lengths as they are said aloud, which are a product or a quotient here. */
export function minutosSinUnidad(latex: string, esVariable: (letra: string) => boolean): Duda | null {
  const [angulo, grados, minutos] = GRADOS.exec(latex) ?? [];
  if (angulo) {
    const boton = `Son ${grados}° ${minutos}′`;
    const otro = latex.replace(angulo, `${angulo}^{\\prime}`);
    return {
      aviso: `«${grados}° ${minutos}» se leyó como un producto, no como ${grados}° ${minutos}′.`,
      otra: { boton, latex: otro, ayuda: 'Escribe el signo de los minutos' },
    };
  }
  const horas = entreHoras(latex);
  if (horas) return horas;
  const [seguida, a1, u1, b1] = SIN_UNIDAD.exec(latex) ?? [];
  const [partida, a2, b2, u2] = seguida ? [] : (CON_DOS_PUNTOS.exec(latex) ?? []);
  const escrito = seguida ?? partida;
  if (!escrito) return null;
  const [a, b, u] = [a1 ?? a2!, b1 ?? b2!, u1 ?? u2!];
  if (esVariable(u)) return null;
  const medida = `${a} ${u} ${Number(b)} ${MENOR[u]}`;
  const [dicho, leido] = seguida ? [`${a} ${u} ${b}`, 'un producto'] : [`${a}:${b} ${u}`, 'una división'];
  return {
    aviso: `«${dicho}» se leyó como ${leido}, no como ${medida}.`,
    otra: { boton: `Son ${medida}`, latex: latex.replace(escrito, suma(a, u, b)), ayuda: 'Escribe las dos unidades' },
  };
}
