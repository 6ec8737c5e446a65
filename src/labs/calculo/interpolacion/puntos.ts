import type { P2 } from '../../../kits/plano/tipos';
import { Interpolacion, type Lagrange, type Newton } from '../../../math/calculo/interpolacion';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, exacto, linea, llano, PLANO, par, parametrica, puntos, rangoY, texto } from '../../comun';
import type { CalculoLab } from '..';
import { coefRac, poliRac } from '../comun';

const { cif, cifTex } = LabRegion;

/** With more points the steps say only how the polynomial is built. */
const DESPACIO = 6;

/** A number that takes the place of x, also under an exponent. */
const dentro = (de: string): string => (/[+-]|times|frac|text/.test(de) ? `\\left(${de}\\right)` : de);

const recta = (f: (x: number) => number, x0: number, x1: number, n = 300): P2[] =>
  parametrica((x) => [x, f(x)], x0, x1, n);

function pasosLagrange({ xs, ys, bases, coefs, coefsRac }: Lagrange): PasoLab[] {
  const suma = ys.flatMap((y, j) => (y === 0 ? [] : [[y, `L_{${j}}(x)`] as const]));
  const cuerpo = bases.map(({ j, factores, coefs: c, coefsRac: cRac }): PasoLab => {
    const arriba = factores.map(({ xi }) => TexFmt.bin('x', xi === 0 ? 0 : exacto(xi))).join('') || '1';
    const abajo = factores.map(({ xi }) => `(${exacto(xs[j]!)} - ${par(xi)})`).join('') || '1';
    return { tex: `L_{${j}}(x) = \\frac{${arriba}}{${abajo}} = ${poliRac(c, cRac)}` };
  });
  return [
    {
      tex: 'P(x) = \\sum_j y_j\\,L_j(x), \\qquad L_j(x) = \\prod_{i \\neq j} \\frac{x - x_i}{x_j - x_i}',
      nota: 'Cada L_j vale 1 en su nodo y 0 en todos los demás: por eso la suma pasa por todos los puntos.',
    },
    ...(xs.length <= DESPACIO
      ? [
          ...cuerpo,
          { tex: `P(x) = ${TexFmt.terminos(suma.map(([y, L]) => [y === 1 || y === -1 ? y : exacto(y), L]))}` },
        ]
      : []),
    { tex: `P(x) = ${poliRac(coefs, coefsRac)}`, nota: 'Sumado y ordenado por potencias.' },
  ];
}

/** The triangle of divided differences. */
function diferencias({ xs, tabla }: Newton): ResultadoLab['tabla'] {
  return {
    cab: ['xᵢ', 'f[xᵢ]', ...tabla.slice(1).map((_, k) => `orden ${k + 1}`)],
    filas: xs.map((x, i) => [
      llano(x, 6),
      ...tabla.map((columna, k) => {
        const y = columna[i - k];
        if (y === undefined) return '';
        // the ends of the rows are the coefficients
        return { txt: llano(y, 8), ...(i === k && { clase: 'ok' }) };
      }),
    ]),
  };
}

function pasosNewton({ xs, ys, tabla, a, aRac, coefs, coefsRac }: Newton): PasoLab[] {
  const terminos = a.map((c, k) => {
    const factores = xs.slice(0, k).map((x) => TexFmt.bin('x', x === 0 ? 0 : exacto(x)));
    return [coefRac(aRac?.[k], c), factores.join('')] as const;
  });
  const primera =
    xs.length > 1
      ? [
          {
            tex: `f[x_0, x_1] = \\frac{f(x_1) - f(x_0)}{x_1 - x_0} = \\frac{${exacto(ys[1]!)} - ${par(ys[0]!)}}{${exacto(xs[1]!)} - ${par(xs[0]!)}} = ${exacto(tabla[1]![0]!)}`,
            nota: 'Cada diferencia de la tabla sale de las dos que tiene a la izquierda, entre la distancia de sus extremos.',
          },
        ]
      : [];
  return [
    ...primera,
    {
      tex: `P(x) = ${TexFmt.terminos(terminos, 8)}`,
      nota: 'Los coeficientes son los de la diagonal de la tabla. Si llega un punto más, se añade un término y lo anterior no cambia.',
    },
    { tex: `P(x) = ${poliRac(coefs, coefsRac)}`, nota: 'Multiplicado y ordenado por potencias.' },
  ];
}

/** What the sum is made of: the pieces of Lagrange, or how Newton's polynomial grows with each point. */
function piezas(p: Lagrange | Newton, x0: number, x1: number, T: Colores): ObjetoPlano[] {
  if (p.xs.length > DESPACIO || p.xs.length < 2) return [];
  const aspecto = { grosor: 1.1, estilo: 'dash', alpha: 0.75, encuadrar: false, grupo: 'pz' } as const;
  const una = (k: number, f: (x: number) => number, nombre: string): ObjetoPlano =>
    linea(`pz${k}`, recta(f, x0, x1), [T.c, T.b, T.s][k % 3]!, { ...aspecto, nombre, leyenda: k === 0 });
  if ('bases' in p) return p.bases.map(({ j, L }) => una(j, (x) => p.ys[j]! * L(x), 'yⱼ·Lⱼ(x)'));
  const parciales = p.a.slice(0, -1).map((_, k) => Interpolacion.newton(p.xs.slice(0, k + 1), p.ys.slice(0, k + 1)));
  return parciales.map((q, k) => una(k, q.f, 'con los primeros puntos'));
}

/** The polynomial through the points of the fields. */
export function interpolaPuntos(lab: CalculoLab, T: Colores): ResultadoLab {
  const [xs, ys] = [lab.lista('ixs'), lab.lista('iys')];
  const deNewton = lab.val('iforma') === 'newton';
  const p = deNewton ? Interpolacion.newton(xs, ys) : Interpolacion.lagrange(xs, ys);
  const donde = lab.numero('ix', true);
  const grado = p.coefs.findLastIndex((c) => c !== 0);
  const P = poliRac(p.coefs, p.coefsRac);
  const resultados: ChipLab[] = [
    { rot: 'P(x)', tex: P, clase: 'ancho ok' },
    { rot: 'grado', txt: Math.max(0, grado) },
  ];
  const pasos = 'bases' in p ? pasosLagrange(p) : pasosNewton(p);
  const [lo, hi] = [Math.min(...xs, donde ?? xs[0]!), Math.max(...xs, donde ?? xs[0]!)];
  const aire = 0.12 * (hi - lo) || 1;
  const [x0, x1] = [lo - aire, hi + aire];
  const objetos: ObjetoPlano[] = [
    ...piezas(p, x0, x1, T),
    linea('P', recta(p.f, x0, x1, 500), T.a, { grosor: 2.4, nombre: 'P(x)' }),
  ];
  if (donde !== null) {
    const y = p.f(donde);
    const sustituida = grado > 0 ? `${poliRac(p.coefs, p.coefsRac, dentro(exacto(donde)))} = ` : '';
    resultados.push({ rot: `P(${llano(donde)})`, tex: cifTex(y, 10), clase: 'ok' });
    pasos.push({ tex: `P(${exacto(donde)}) = ${sustituida}${cifTex(y, 10)}` });
    const fuera = donde < Math.min(...xs) || donde > Math.max(...xs);
    if (fuera) resultados.push({ rot: 'ojo', txt: 'x queda fuera de los datos: es extrapolar', clase: 'warn' });
    objetos.push(
      puntos('px', [[donde, y]], T.d, { simbolo: 'diamond', radio: 5.5, nombre: 'el valor pedido', leyenda: false }),
      texto('tx', [donde, y], `(${cif(donde, 5)}; ${cif(y, 5)})`, T.d),
    );
  }
  objetos.push(
    puntos(
      'nodos',
      xs.map((x, k) => [x, ys[k]!]),
      T.b,
      { radio: 5.5, drag: true, nombre: 'puntos' },
    ),
  );
  const [y0, y1] = rangoY(recta(p.f, lo, hi), ...ys, 0);
  return {
    resultados,
    tabla: 'tablaRac' in p && xs.length <= 12 ? diferencias(p) : undefined,
    pasos,
    objetos,
    vista: { x0, x1, y0, y1 },
    opcionesPlano: PLANO,
    nota: 'Arrastra los puntos y mira cómo se mueve todo el polinomio.',
    ...(xs.length > 12 &&
      !p.exacto && {
        aviso:
          'Con tantos puntos los coeficientes se escriben redondeados; la curva se calcula sin ellos y pasa por todos.',
      }),
  };
}

/** One item of a list as it was typed, replaced by a number. */
function cambia(texto: string, k: number, x: number): string {
  const items = LabRegion.partirLista(texto);
  items[k] = LabRegion.cifCampo(x, 4);
  return items.join(texto.includes(';') ? '; ' : ', ');
}

export function mueveNodo(lab: CalculoLab, k: number, x: number, y: number): void {
  lab.pon('ixs', cambia(lab.val('ixs'), k, x));
  lab.pon('iys', cambia(lab.val('iys'), k, y));
}
