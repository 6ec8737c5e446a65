/*
 * Solves a right triangle from two data, at least one of them a side, and writes the steps that
 * lead there. The data are checked first, and the code after that relies on it: which fields are
 * null decides the formulas, the name of the case and the explanation. Whatever angle is given is
 * turned into alfa to find the sides, but the steps are told with the angle that was really given.
 * Area, height, radii and the other angle follow from the sides in the same way in every case.
 */
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion, type PasoLab } from '../../../regions/lab';
import { cos, enGrados, frac, grados, sen, tan } from './tipos';

/**
 * null marks a datum left out. alfa is opposite a and beta opposite b, both in degrees, and c is
 * the hypotenuse.
 */
export interface DatosRecto {
  a: number | null;
  b: number | null;
  c: number | null;
  alfa: number | null;
  beta: number | null;
}

export interface Recto extends Record<keyof DatosRecto, number> {
  caso: string;
  area: number;
  perimetro: number;
  hc: number;
  R: number;
  r: number;
  pasos: PasoLab[];
}

const { cif, cifTex } = LabRegion;

const ANGULOS = { alfa: 'α', beta: 'β' } as const;
type Angulo = keyof typeof ANGULOS;
const NOMBRES = { a: 'El cateto a', b: 'El cateto b', c: 'La hipotenusa' } as const;

function comprueba(d: DatosRecto): void {
  // Only null counts as missing: a 0 is a datum, and is then refused by the ranges below with a
  // sentence of its own.
  const dados = Object.entries(d).filter(([, v]) => v !== null);
  if (dados.length !== 2) {
    throw new Error(
      `${dados.length < 2 ? 'Faltan' : 'Sobran'} datos: da exactamente DOS, al menos uno de ellos un lado, y deja los otros vacíos.`,
    );
  }
  for (const k of ['a', 'b', 'c'] as const) {
    if (d[k] !== null && d[k] <= 0) throw new Error(`${NOMBRES[k]} tiene que medir más que 0.`);
  }
  for (const k of ['alfa', 'beta'] as const) {
    const x = d[k];
    if (x !== null && (x <= 0 || x >= 90)) {
      throw new Error(`El ángulo ${ANGULOS[k]} = ${cif(x)}° no cabe: los dos ángulos agudos están entre 0° y 90°.`);
    }
  }
  // Exactly two data are left at this point, so two angles mean that no side was given.
  if (d.alfa !== null && d.beta !== null) {
    throw new Error('Con los dos ángulos hay infinitos triángulos, todos semejantes: falta un lado que dé el tamaño.');
  }
  // When c is given there is room for one more datum, so this finds the only leg, if there is one.
  // A leg equal to c is refused too, as the other would measure 0.
  const cateto = d.a ?? d.b;
  if (d.c !== null && cateto !== null && d.c <= cateto) {
    throw new Error(
      `La hipotenusa c = ${cif(d.c)} tiene que ser mayor que el cateto ${d.a === null ? 'b' : 'a'} = ${cif(cateto)}.`,
    );
  }
}

type Lados = [a: number, b: number, c: number];

/** The legs of 3, 4, 5 are whole again, whatever the last digit of a sine says. */
const limpio = (x: number): number => Number(x.toPrecision(14));

const alfaTex = '\\alpha';
const betaTex = '\\beta';

function dosCatetos([a, b, c]: Lados): PasoLab[] {
  return [
    {
      tex: `c = \\sqrt{a^2 + b^2} = \\sqrt{${TexFmt.base(cifTex(a))}^2 + ${TexFmt.base(cifTex(b))}^2} = \\sqrt{${cifTex(a * a + b * b)}} = ${cifTex(c)}`,
      nota: 'Teorema de Pitágoras.',
    },
    {
      tex: `\\tan ${alfaTex} = ${frac('a', 'b')} = ${frac(cifTex(a), cifTex(b))}\\ \\Rightarrow\\ ${alfaTex} = ${grados(enGrados(Math.atan2(a, b)))}`,
      nota: 'TOA: la tangente es el cateto opuesto entre el adyacente.',
    },
  ];
}

function catetoEHipotenusa([a, b, c]: Lados, tiene: 'a' | 'b'): PasoLab[] {
  // `x` is the known leg and `otro` the one to find. The angle below is computed from both legs,
  // though the step shows a sine or cosine: near 90° or 0° those lose digits when inverted.
  const [x, otro] = tiene === 'a' ? [a, b] : [b, a];
  const falta = tiene === 'a' ? 'b' : 'a';
  return [
    {
      tex: `${falta} = \\sqrt{c^2 - ${tiene}^2} = \\sqrt{${TexFmt.base(cifTex(c))}^2 - ${TexFmt.base(cifTex(x))}^2} = \\sqrt{${cifTex((c - x) * (c + x))}} = ${cifTex(otro)}`,
      nota: 'Teorema de Pitágoras, despejando el cateto que falta.',
    },
    tiene === 'a'
      ? {
          tex: `\\sen ${alfaTex} = ${frac('a', 'c')} = ${frac(cifTex(a), cifTex(c))}\\ \\Rightarrow\\ ${alfaTex} = ${grados(enGrados(Math.atan2(a, b)))}`,
          nota: 'SOH: el seno es el cateto opuesto entre la hipotenusa.',
        }
      : {
          tex: `\\cos ${alfaTex} = ${frac('b', 'c')} = ${frac(cifTex(b), cifTex(c))}\\ \\Rightarrow\\ ${alfaTex} = ${grados(enGrados(Math.atan2(a, b)))}`,
          nota: 'CAH: el coseno es el cateto adyacente entre la hipotenusa.',
        },
  ];
}

/** With the angle g, whose opposite leg is `op` and whose adjacent one is `ad`. */
function conAngulo(L: Record<'a' | 'b' | 'c', number>, g: number, k: Angulo, dado: 'a' | 'b' | 'c'): PasoLab[] {
  // Opposite and adjacent swap with the angle: for alfa the opposite leg is a, for beta it is b.
  const [op, ad] = k === 'alfa' ? (['a', 'b'] as const) : (['b', 'a'] as const);
  const th = k === 'alfa' ? alfaTex : betaTex;
  const [x, ang] = [cifTex(L[dado]), grados(g)];
  const SOH = 'SOH: el seno es el cateto opuesto entre la hipotenusa.';
  const TOA = 'TOA: la tangente es el cateto opuesto entre el adyacente.';
  const CAH = 'CAH: el coseno es el cateto adyacente entre la hipotenusa.';
  // Each case reaches both missing sides from the given side and the given angle, so neither step
  // depends on a rounded result of the other.
  if (dado === 'c') {
    return [
      { tex: `${op} = c\\,\\sen ${th} = ${x} \\cdot \\sen ${ang} = ${cifTex(L[op])}`, nota: SOH },
      { tex: `${ad} = c\\,\\cos ${th} = ${x} \\cdot \\cos ${ang} = ${cifTex(L[ad])}`, nota: CAH },
    ];
  }
  if (dado === op) {
    return [
      { tex: `c = ${frac(op, `\\sen ${th}`)} = ${frac(x, `\\sen ${ang}`)} = ${cifTex(L.c)}`, nota: SOH },
      { tex: `${ad} = ${frac(op, `\\tan ${th}`)} = ${frac(x, `\\tan ${ang}`)} = ${cifTex(L[ad])}`, nota: TOA },
    ];
  }
  // What remains is the adjacent leg as the given side.
  return [
    { tex: `${op} = ${ad}\\,\\tan ${th} = ${x} \\cdot \\tan ${ang} = ${cifTex(L[op])}`, nota: TOA },
    { tex: `c = ${frac(ad, `\\cos ${th}`)} = ${frac(x, `\\cos ${ang}`)} = ${cifTex(L.c)}`, nota: CAH },
  ];
}

/**
 * Two given sides are looked for first; `alfa` is read only in the last three cases, where there
 * is one side.
 */
function ladosDe(d: DatosRecto, alfa: number): Lados {
  const { a, b, c } = d;
  if (a !== null && b !== null) return [a, b, Math.hypot(a, b)];
  // The product equals c² − a² but keeps its digits when a is almost as long as c. For a = 3 and c
  // = 5 it is 2 · 8 = 16, and b = 4.
  if (a !== null && c !== null) return [a, Math.sqrt((c - a) * (c + a)), c];
  if (b !== null && c !== null) return [Math.sqrt((c - b) * (c + b)), b, c];
  if (a !== null) return [a, limpio(a / tan(alfa)), limpio(a / sen(alfa))];
  if (b !== null) return [limpio(b * tan(alfa)), b, limpio(b / cos(alfa))];
  // With no leg given c must be there, as comprueba has made sure. For c = 10 and 30°, a is 5 and
  // b about 8.66.
  return [limpio(c! * sen(alfa)), limpio(c! * cos(alfa)), c!];
}

function casoDe(d: DatosRecto): string {
  if (d.a !== null && d.b !== null) return 'dos catetos';
  const angulo = d.alfa !== null || d.beta !== null;
  // The order matters: two legs have already returned, so c without an angle can only come with a
  // leg.
  if (d.c !== null) return angulo ? 'hipotenusa y ángulo' : 'cateto e hipotenusa';
  return 'cateto y ángulo';
}

/** A right triangle from two of its data. Throws a sentence when they fix none. */
export function rectangulo(d: DatosRecto): Recto {
  // Must come first: the functions below assume exactly two data that fit together, and do not
  // check again.
  comprueba(d);
  // A given beta is converted: 60° becomes an alfa of 30°. It stays null when two sides were
  // given.
  const dado = d.alfa ?? (d.beta === null ? null : 90 - d.beta);
  // The 0 is a filler that is never read: without an angle there are two sides, and ladosDe
  // returns before it needs one.
  const [a, b, c] = ladosDe(d, dado ?? 0);
  const alfa = dado ?? enGrados(Math.atan2(a, b));
  // A given beta is kept as it came, without going through two subtractions that could change its
  // last digit.
  const beta = d.beta ?? 90 - alfa;
  const pasos = (): PasoLab[] => {
    // Picks the angle as it was given, not the converted one, so that the explanation starts from
    // what the reader knows.
    const k = d.alfa !== null ? 'alfa' : d.beta !== null ? 'beta' : null;
    if (k) return conAngulo({ a, b, c }, d[k]!, k, d.a !== null ? 'a' : d.b !== null ? 'b' : 'c');
    // Without an angle, a missing c means both legs were given; otherwise the known leg is the one
    // that is not null.
    return d.c === null ? dosCatetos([a, b, c]) : catetoEHipotenusa([a, b, c], d.a === null ? 'b' : 'a');
  };
  // The closing step subtracts the angle already known from 90°: with beta given it finds alfa,
  // and in the other cases it finds beta.
  const [otro, suyo, x, y] = d.beta === null ? [betaTex, alfaTex, alfa, beta] : [alfaTex, betaTex, beta, alfa];
  // For legs 3 and 4 the area is 6, the perimeter 12, hc = 12 / 5 = 2.4, R = 2.5 and r = 12 / 12 =
  // 1.
  return {
    ...{ a, b, c, alfa, beta, caso: casoDe(d) },
    area: (a * b) / 2,
    perimetro: a + b + c,
    hc: (a * b) / c,
    R: c / 2,
    // as (a + b − c)/2, which loses its digits in a thin triangle
    r: (a * b) / (a + b + c),
    pasos: [
      ...pasos(),
      {
        tex: `${otro} = 90^{\\circ} - ${suyo} = 90^{\\circ} - ${grados(x)} = ${grados(y)}`,
        nota: 'Los dos ángulos agudos suman 90°.',
      },
      {
        tex: `\\text{Área} = ${frac('a\\,b', '2')} = ${frac(`${cifTex(a)} \\cdot ${cifTex(b)}`, '2')} = ${cifTex((a * b) / 2)},\\quad h = ${frac('a\\,b', 'c')} = ${cifTex((a * b) / c)}`,
        nota: 'Un cateto es la altura sobre el otro. La misma área, con la hipotenusa como base, da la altura h sobre ella.',
      },
    ],
  };
}
