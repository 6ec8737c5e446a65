/*
 * Writes out, as text and TeX, how to get from a conic's general equation to its elements by hand,
 * and the way back. The numbers come from the coefficients, but the kind of curve comes from the
 * analysis R, so the steps never contradict the verdict shown. pasosDe goes from the discriminant
 * to a rotation if there is an xy term, then completes squares with conCentro or sinCentro, and
 * ends with pasosElementos. pasosDesde substitutes the data into the canonical form, expands it
 * and closes with the same elements.
 */
import { comaTex } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { type AnalisisConica, type Coeficientes, Conicas } from '../../math/curvas/conicas';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type PasoLab } from '../../regions/lab';
import { num, parTex, rectasTex, suma } from './escribe';

type Letras = readonly [x: string, y: string];

const PROPIAS: Letras = ['x', 'y'];
const GIRADAS: Letras = ['X', 'Y'];
const GRADO = Math.PI / 180;

const mult = (x: number): string => TexFmt.par(num(x));
const corrida = (letra: string, r: number): string => TexFmt.bin(letra, num(r));
/**
 * A shift of zero leaves the bare letter, so x² is not written as (x − 0)².
 */
const cuadrado = (letra: string, r: number): string => `${r === 0 ? letra : corrida(letra, r)}^2`;

/** What the terms of second degree say of the curve. */
function discriminante({ A, B, C }: Coeficientes): PasoLab {
  const d = B * B - 4 * A * C;
  // Zero is judged against the size of the two terms being subtracted, since rounding may leave a
  // parabola with a tiny remainder that would put it in another family.
  const nulo = Math.abs(d) <= 1e-12 * (B * B + Math.abs(4 * A * C));
  const [signo, txt] = nulo
    ? ['= 0', 'El signo de B² − 4AC dice la familia. Con 0, es la de la parábola.']
    : d < 0
      ? ['< 0', 'El signo de B² − 4AC dice la familia. Menor que 0, es la de la elipse (y la circunferencia).']
      : ['> 0', 'El signo de B² − 4AC dice la familia. Mayor que 0, es la de la hipérbola.'];
  const valor = nulo ? ' = 0' : ` = ${num(d)} ${signo}`;
  return { txt, tex: `B^2 - 4AC = ${TexFmt.base(num(B))}^2 - 4 \\cdot ${mult(A)} \\cdot ${mult(C)}${valor}` };
}

/** The coefficients in axes turned by θ, where there is no XY. */
function gira({ A, B, C, D, E, F }: Coeficientes, grados: number): Coeficientes {
  const [co, si] = [Math.cos(grados * GRADO), Math.sin(grados * GRADO)];
  // Clears rounding noise relative to the size of the coefficients. pasosDe picks its branch by
  // whether A and C are exactly zero: x² + 2xy + y² turned by 45° should give C = 0, and a
  // leftover near 1e-16 would send a parabola to conCentro, which divides by it.
  const sano = (v: number, talla: number): number => (Math.abs(v) <= 1e-12 * talla ? 0 : v);
  const [dos, uno] = [Math.abs(A) + Math.abs(B) + Math.abs(C), Math.abs(D) + Math.abs(E)];
  // B is set to 0 instead of computed, which holds only if grados is the angle that removes the xy
  // term. F does not change in a rotation about the origin.
  return {
    A: sano(A * co * co + B * si * co + C * si * si, dos),
    B: 0,
    C: sano(A * si * si - B * si * co + C * co * co, dos),
    D: sano(D * co + E * si, uno),
    E: sano(E * co - D * si, uno),
    F,
  };
}

function pasosGiro(c: Coeficientes, g: Coeficientes, grados: number): PasoLab[] {
  const th = `${comaTex(Conicas.numTex(grados, 5))}^\\circ`;
  // With A equal to C the quotient B/(A − C) would divide by zero; tan 2θ has no value there, and
  // the angle is 45°.
  const tan =
    c.A === c.C
      ? `A = C \\;\\Rightarrow\\; \\theta = 45^\\circ`
      : `\\tan 2\\theta = \\dfrac{B}{A - C} = ${num(c.B / (c.A - c.C))} \\;\\Rightarrow\\; \\theta = ${th}`;
  return [
    { txt: 'El término xy dice que los ejes de la curva están girados. Este ángulo lo hace desaparecer.', tex: tan },
    {
      txt: 'Se cambian x e y por sus valores en los ejes girados.',
      tex: `x = X\\cos\\theta - Y\\sin\\theta,\\quad y = X\\sin\\theta + Y\\cos\\theta \\;\\Rightarrow\\; ${comaTex(Conicas.ecuacionTex(g, GIRADAS))}`,
    },
  ];
}

/**
 * Gives the terms of one letter ready for suma, taking the leading coefficient out when there is
 * something to take it from: 9x² − 36x becomes 9(x² − 4x). With k = 1 or no linear term the
 * parentheses would add nothing.
 */
const grupo = (k: number, lineal: number, letra: string): (readonly [number, string])[] => {
  if (k === 1 || lineal === 0) {
    return [
      [k, `${letra}^2`],
      [lineal, letra],
    ];
  }
  const dentro = suma([
    [1, `${letra}^2`],
    [lineal / k, letra],
  ]);
  return [[k, `\\left(${dentro}\\right)`]];
};

/** What is added on both sides to complete the squares: «9·2²». */
const anadido = (k: number, r: number): string => {
  if (r === 0) return '';
  // The sign of r is lost in the square, so it is dropped. A fraction needs parentheses, or the
  // exponent would seem to belong to its numerator alone.
  const q = num(Math.abs(r));
  return `${k === 1 ? '' : `${num(k)} \\cdot `}${q.includes('frac') ? `\\left(${q}\\right)` : q}^2`;
};

/** Both letters squared: an ellipse, a hyperbola, or what is left of one. */
function conCentro({ A, C, D, E, F }: Coeficientes, [x, y]: Letras, R: AnalisisConica): PasoLab[] {
  // Adding 0 turns −0 into 0, which keeps a stray minus sign out of the text. For 9x² + 4y² − 36x
  // + 8y + 4 = 0 this gives h = 2, k = −1, and the total below is −4 + 36 + 4 = 36.
  const [h, k] = [-D / (2 * A) + 0, -E / (2 * C) + 0];
  const total = -F + A * h * h + C * k * k;
  // far from the origin what is left is small beside its terms, and no noise for that
  const derecha = R.tipo === 'punto' || R.tipo === 'secantes' ? 0 : total;
  const pasos: PasoLab[] = [];
  const completo = suma([
    [A, cuadrado(x, h)],
    [C, cuadrado(y, k)],
  ]);
  // Without linear terms the squares are already complete, and moving the number across is the
  // only step.
  if (h || k) {
    const juntos = suma([...grupo(A, D, x), ...grupo(C, E, y)]);
    pasos.push(
      { txt: 'Se junta cada letra con su cuadrado, y el número pasa al otro lado.', tex: `${juntos} = ${num(-F + 0)}` },
      {
        txt: 'Se completan los cuadrados: a cada x² + mx se le suma (m/2)². Al otro lado se suma lo mismo, multiplicado por lo que haya delante.',
        tex: `${completo} = ${TexFmt.terminos([F ? num(-F) : '', anadido(A, h), anadido(C, k)])} = ${num(derecha)}`,
      },
    );
  } else pasos.push({ txt: 'El número pasa al otro lado.', tex: `${completo} = ${num(derecha)}` });
  if (R.tipo === 'vacia') {
    const txt = 'Una suma de cuadrados no puede ser negativa: ningún punto del plano la cumple.';
    return [...pasos, { txt }];
  }
  if (R.tipo === 'punto') return [...pasos, { txt: 'Solo da 0 si los dos cuadrados son 0: queda un solo punto.' }];
  if (R.tipo === 'secantes') {
    const txt = 'Una diferencia de cuadrados igual a 0 se parte en dos factores: cada uno es una recta.';
    return [...pasos, { txt, tex: rectasTex(R.rectas ?? []) }];
  }
  if (R.tipo === 'circunferencia') {
    const cuad = suma([
      [1, cuadrado(x, h)],
      [1, cuadrado(y, k)],
    ]);
    // With a leading 1 the right side is already the squared radius. Otherwise 2x² + 2y² = 18
    // still needs the division that leaves 9.
    if (A === 1) return pasos;
    return [
      ...pasos,
      {
        txt: `Se divide entre ${LabRegion.cif(A)}: queda el cuadrado del radio.`,
        tex: `${cuad} = ${num(derecha / A)}`,
      },
    ];
  }
  const sobre = (q: string, v: number): string => (Math.abs(v - 1) < 1e-12 ? q : `\\dfrac{${q}}{${num(v)}}`);
  // Only ellipses and hyperbolas get here, so the right side is not zero. Sign and denominator are
  // kept apart: 9x² − 4y² = −36 gives −x²/4 + y²/9 = 1, with positive denominators.
  const canonica = TexFmt.terminos([
    [Math.sign(A / derecha), sobre(cuadrado(x, h), Math.abs(derecha / A))],
    [Math.sign(C / derecha), sobre(cuadrado(y, k), Math.abs(derecha / C))],
  ]);
  // Skips the division when it would only repeat the line before.
  if (canonica === completo && derecha === 1) return pasos;
  return [...pasos, { txt: 'Se divide para que quede 1 a la derecha.', tex: `${canonica} = 1` }];
}

/** One letter squared: a parabola or parallel lines. `A` goes with the squared letter, `E` with the other. */
function sinCentro(A: number, D: number, E: number, F: number, [x, y]: Letras, R: AnalisisConica): PasoLab[] {
  const h = -D / (2 * A) + 0;
  // What stays on the right once the square is complete: A(x − h)² = −Ey + fuera. For x² − 4x − 8y
  // + 12 = 0, h = 2 and fuera = 4 − 12 = −8.
  const fuera = A * h * h - F;
  const pasos: PasoLab[] = [];
  const resto = suma([
    [-E, y],
    [-F, ''],
  ]);
  if (h) {
    pasos.push(
      { txt: `Solo ${x} está al cuadrado: se deja sola a un lado.`, tex: `${suma(grupo(A, D, x))} = ${resto}` },
      {
        txt: `Se completa el cuadrado: a ${x}² + m${x} se le suma (m/2)², y al otro lado lo mismo, multiplicado por lo que haya delante.`,
        tex: `${suma([[A, cuadrado(x, h)]])} = ${TexFmt.terminos([resto === '0' ? '' : resto, anadido(A, h)])}`,
      },
    );
  }
  // These cases have no term in the other letter, so they must leave before the division by E. x²
  // − 4x + 3 = 0 gives (x − 2)² = 1, the lines x = 1 and x = 3. A double line prints an exact 0 in
  // place of any rounding remainder.
  if (R.tipo !== 'parabola') {
    const q = fuera / A;
    const nulo = R.tipo === 'doble';
    const tex = `${cuadrado(x, h)} = ${num(nulo ? 0 : q)}`;
    if (R.tipo === 'vacia')
      return [...pasos, { txt: 'Un cuadrado no puede ser negativo: ningún punto del plano la cumple.', tex }];
    const txt = nulo
      ? 'El cuadrado solo es 0 en una recta, contada dos veces.'
      : 'Al sacar la raíz salen dos rectas paralelas.';
    return [...pasos, { txt, tex: `${tex} \\;\\Rightarrow\\; ${rectasTex(R.rectas ?? [])}` }];
  }
  // Continuing the example with E = −8: k = −8/−8 = 1 and 4p = 8, so (x − 2)² = 8(y − 1).
  const k = fuera / E;
  const cuatroP = -E / A;
  const otra = k === 0 ? y : corrida(y, k);
  // When the factor is 1 it is not written, and parentheses around the whole of the other side go
  // with it.
  const derecha = Math.abs(cuatroP - 1) < 1e-12 ? otra.replace(/^\((.*)\)$/, '$1') : suma([[cuatroP, otra]]);
  return [
    ...pasos,
    { txt: 'Se saca factor común a la derecha: queda la forma canónica.', tex: `${cuadrado(x, h)} = ${derecha}` },
  ];
}

/** From the canonical form to the elements, with numbers. */
function pasosElementos(R: AnalisisConica): PasoLab[] {
  const { tipo, a, b, a2 = 0, b2 = 0, c = 0, p = 0, focos, vertice, centro } = R;
  if (tipo === 'parabola') {
    return [
      {
        txt: 'El número que multiplica es 4p. El foco está a distancia |p| del vértice, por dentro, y la directriz a la misma distancia, por fuera.',
        tex: `4|p| = ${num(Math.abs(4 * p))} \\;\\Rightarrow\\; |p| = ${num(Math.abs(p))},\\quad V = ${parTex(vertice!)},\\quad F = ${parTex(focos[0]!)}`,
      },
    ];
  }
  if (tipo === 'circunferencia') {
    const radio = comaTex(Conicas.valTex(a2, true));
    return [{ txt: 'Centro y radio se leen de la ecuación.', tex: `C = ${parTex(centro!)},\\quad r = ${radio}` }];
  }
  // Lines, points and empty sets have no semiaxes, so the account ends with the squares.
  if (a === undefined || b === undefined) return [];
  const hiperbola = tipo === 'hiperbola';
  // c² is a² − b² in an ellipse and a² + b² in a hyperbola. With a² = 9 and b² = 4 the ellipse has
  // c = √5, about 2.236, and e about 0.745.
  const signo = hiperbola ? '+' : '-';
  const [ra, rb] = [a2, b2].map((v) => comaTex(Conicas.valTex(v, true)));
  return [
    {
      txt: hiperbola
        ? 'a² está bajo el cuadrado con signo más, y b² bajo el otro.'
        : 'a² es el mayor de los dos denominadores: por ahí va el eje de los focos.',
      tex: `C = ${parTex(centro!)},\\quad a = ${ra},\\quad b = ${rb}`,
    },
    {
      txt: 'Los focos están en el eje principal, a distancia c del centro.',
      tex: `c = \\sqrt{a^2 ${signo} b^2} = \\sqrt{${num(a2)} ${signo} ${num(b2)}} = ${num(c)},\\quad e = \\dfrac{c}{a} = ${num(c / a)}`,
    },
    ...(hiperbola
      ? [
          {
            txt: 'Las asíntotas pasan por el centro: son las diagonales del rectángulo de lados 2a y 2b.',
            tex: rectasTex(R.asintotas),
          },
        ]
      : []),
  ];
}

/** The way to the elements of a conic by hand: its family, its axes, its squares. */
export function pasosDe(R: AnalisisConica, c: Coeficientes): PasoLab[] {
  if (R.tipo === 'noConica') {
    return [{ txt: 'Sin x², xy ni y² no hay cónica: la ecuación es, a lo más, de primer grado.' }];
  }
  const { grados } = R.giro;
  const girada = c.B !== 0;
  const g = girada ? gira(c, grados) : c;
  const letras = girada ? GIRADAS : PROPIAS;
  // When only y is squared, letters and linear coefficients trade places together, so sinCentro
  // serves both orientations. Swapping one without the other would put the wrong letter beside
  // each number.
  const cambiadas: Letras = [letras[1], letras[0]];
  const cuadrados =
    g.A && g.C
      ? conCentro(g, letras, R)
      : g.A
        ? sinCentro(g.A, g.D, g.E, g.F, letras, R)
        : sinCentro(g.C, g.E, g.D, g.F, cambiadas, R);
  // The discriminant uses the original coefficients, as its formula is printed with B, while the
  // squares use the turned ones.
  return [discriminante(c), ...(girada ? pasosGiro(c, g, grados) : []), ...cuadrados, ...pasosElementos(R)];
}

/** The way from the elements to the general equation. */
export function pasosDesde(R: AnalisisConica, c: Coeficientes, [h, k]: P2): PasoLab[] {
  const { grados } = R.giro;
  const girada = c.B !== 0;
  // Without a rotation X and Y are just x − h and y − k, so they are put straight into the
  // canonical form. With one the capitals stay, and an extra step defines them. The replacements
  // hold lowercase letters, so the second does not disturb the first.
  const [x, y] = girada ? GIRADAS : [corrida('x', h), corrida('y', k)];
  const canonica = comaTex(R.canonicaTex ?? '')
    .replaceAll('X', x)
    .replaceAll('Y', y);
  return [
    ...(girada
      ? [
          {
            txt: `X e Y se miden desde el ${R.tipo === 'parabola' ? 'vértice' : 'centro'} y por los ejes de la curva.`,
            tex: `X = ${corrida('x', h)}\\cos\\theta + ${corrida('y', k)}\\sin\\theta,\\quad Y = -${corrida('x', h)}\\sin\\theta + ${corrida('y', k)}\\cos\\theta,\\quad \\theta = ${comaTex(Conicas.numTex(grados, 5))}^\\circ`,
          },
        ]
      : []),
    { txt: 'Los datos van a la forma canónica.', tex: canonica },
    {
      txt: 'Se quitan los denominadores, se desarrollan los cuadrados y se pasa todo a un lado.',
      tex: comaTex(Conicas.ecuacionTex(c)),
    },
    ...pasosElementos(R),
  ];
}
