/*
 * Writes sums, differences, the equilibrant, scaling, components and unit vectors. Sum and
 * equilibrant share the table of components, which defines the resultant and hands its name back
 * for the rows that follow. The order of rows matters throughout: a vector is defined before the
 * row that reads its components, and those before the formulas for modulus and angle. Names come
 * from the context shared by the whole solution, so they have to be used in the form it returns.
 */
import type { FilasDeBloques } from '../../../../core/ajenos';
import type { ResultadoBueno } from '../../resultados/tipos';
import { deDos, dicho, type Encargo, type Escritor, entreSusModulos, moduloDireccion, resultado } from '../comunes';
import { escalar, marca, type Nombre, nombreDe, tex, vector } from '../nombre';
import { cuadro, define, direccionTex, enGrados, entreTex, formula, modulo, numTex, paso, vale } from '../piezas';

/**
 * The rows together with the names they define. Callers go on with these names; defining them
 * again would produce different ones.
 */
interface Sumado {
  filas: FilasDeBloques;
  R: Nombre;
  comps: Nombre[];
}

/** The table of components, a row for each vector and their sum below; then the sum itself. */
function tabla({ cx, vs, res }: Encargo<'suma' | 'equilibrante'>, deseado: Nombre): Sumado {
  const { unidad } = res;
  const n = res.datos.comps.length;
  // a plain 0 can be added to forces, but not be written in newtons
  const filas = vs.map((v, i) => cx.filaDeComponentes(v, n, res.vectores[i]!.dim ? unidad : ''));
  // R is defined before its components are named, so that they derive from the form that was free.
  // The context builds them from the form without the closing letter, which is thus added once.
  const R = cx.define(deseado);
  const comps = cx.componentes(R, n);
  // Adds component i of all the vectors. For (3,0) and (0,4) the columns give 3 and 4, so R
  // measures 5 and not 7.
  const columna = (i: number): string => filas.map((f) => tex(f.nombres[i]!)).join('+');
  return {
    R,
    comps,
    filas: [
      [
        cuadro(
          'paso',
          'Paso 1 · las componentes',
          'La tabla de componentes: una fila por vector y, al final, la fila Σ (la suma de cada columna). Las componentes se suman; los módulos, NO.',
        ),
      ],
      ...filas.map((f) => f.fila),
      comps.map((c, i) => define(c, columna(i), unidad)),
      [define(R, vs.map(tex).join('+'), unidad)],
    ],
  };
}

/**
 * Needs exactly two vectors. It reaches the modulus without using the components of R: moduli 3
 * and 4 at 90° give √(9 + 16 + 0) = 5, and at 0° they give √49 = 7.
 */
function leyDelCoseno({ cx, vs, res }: Encargo<'suma'>): FilasDeBloques {
  const [a, b] = vs as [Nombre, Nombre];
  const phi = cx.define(deDos('varphi', vs));
  const [ma, mb] = [modulo(a), modulo(b)];
  return [
    [
      cuadro(
        'comprobacion',
        'Comprobación, por otro camino',
        `Ley del coseno. φ es el ángulo ENTRE ${dicho(a)} y ${dicho(b)} (de 0° a 180°; la hoja lo saca con atan2(|A×B|, A·B), que es cos⁻¹(A·B/(|A||B|)) sin fallar por redondeo). En el triángulo, el ángulo opuesto a R es 180° − φ, así que R² = A² + B² − 2AB cos(180° − φ) = A² + B² + 2AB cos φ.`,
      ),
    ],
    [
      enGrados(`${tex(phi)}\\coloneq ${entreTex(a, b)}`),
      vale(`\\sqrt{${ma}^{2}+${mb}^{2}+2\\cdot ${ma}\\cdot ${mb}\\cdot \\cos\\left(${tex(phi)}\\right)}`, res.unidad),
    ],
  ];
}

const NO_PASA = 'El módulo de la suma no pasa de la suma de los módulos:';

export const suma: Escritor<'suma'> = (e) => {
  const { res, cx, vs } = e;
  const { filas, R, comps } = tabla(e, resultado(res, 'R'));
  const { datos, unidad, pasos } = res;
  const medida = moduloDireccion(cx, { v: R, comps, datos, unidad, titulo: 'Paso 2 · módulo y dirección' });
  // Two vectors end with the helper that compares R with both moduli; any other number gets just
  // the upper bound, |R| ≤ the sum of them all.
  const modulos = vs.map(modulo);
  // Opens the rows but is built after the table, since it quotes the name that R finally got.
  const antes = `${dicho(R)} = ${vs.map(dicho).join(' + ')}: se suman las componentes, no los módulos. Dibujado, ${dicho(R)} va de la cola del primero a la punta del último.`;
  return [
    [paso(pasos[0]!, antes)],
    ...filas,
    ...medida.filas,
    ...(datos.leyCoseno === null ? [] : leyDelCoseno(e)),
    [paso(pasos.at(-1)!, NO_PASA)],
    vs.length === 2
      ? entreSusModulos(modulos[0]!, modulos[1]!, modulo(R))
      : [formula(`${modulo(R)}\\le ${modulos.join('+')}=`)],
  ];
};

export const equilibrante: Escritor<'equilibrante'> = (e) => {
  const { res, cx } = e;
  const { datos, unidad, pasos } = res;
  // R is a helper here and has a fixed name; the name chosen for the result goes to E. For R =
  // (3,4), E is (-3,-4) and the check R + E gives the null vector.
  const { filas, R } = tabla(e, vector('R'));
  const E = cx.define(resultado(res, 'E'));
  // The row is made here but placed after the definition of E, whose elements it reads.
  const { nombres, fila } = cx.filaDeComponentes(E, datos.comps.length, unidad);
  const medida = { v: E, comps: nombres, datos, unidad, titulo: 'Paso 3 · módulo y dirección' };
  return [
    [paso(pasos[0]!)],
    ...filas,
    [paso(pasos[2]!, `${dicho(E)} = −R: mide lo mismo y apunta al revés.`)],
    [define(E, `-${tex(R)}`, unidad), vale(`${tex(R)}+${tex(E)}`, unidad)],
    fila,
    ...moduloDireccion(cx, medida).filas,
  ];
};

/**
 * Defines A - B and shows it again as A + (-B): (5,1) and (2,3) give (3,-2) both ways. The
 * component row reads R, so it follows that definition.
 */
export const resta: Escritor<'resta'> = ({ res, cx, vs }) => {
  const [a, b] = vs as [Nombre, Nombre];
  const { datos, unidad, pasos } = res;
  const R = cx.define(resultado(res, 'R'));
  const { nombres, fila } = cx.filaDeComponentes(R, datos.comps.length, unidad);
  const medida = { v: R, comps: nombres, datos, unidad, titulo: 'Paso 2 · módulo y dirección' };
  return [
    [paso(pasos[0]!)],
    [define(R, `${tex(a)}-${tex(b)}`, unidad), vale(`${tex(a)}+\\left(-${tex(b)}\\right)`, unidad)],
    fila,
    ...moduloDireccion(cx, medida).filas,
    [paso(pasos.at(-1)!, 'Mide entre la diferencia y la suma de los dos módulos:')],
    entreSusModulos(modulo(a), modulo(b), modulo(R)),
  ];
};

/** The factor: the sheet's own name when it has one. */
const factorTex = ({ k, nombre }: { k: number; nombre?: string }): string => {
  // A missing or unreadable name falls back to the number, so the formula can still be written.
  const suyo = nombre ? nombreDe(nombre) : null;
  return suyo ? tex(suyo) : numTex(k);
};

export const porEscalar: Escritor<'escalar'> = ({ res, cx, vs: [a] }) => {
  const { datos, unidad, pasos } = res;
  const k = factorTex(datos.escalar);
  const Q = cx.define(resultado(res, 'Q'));
  const deHoja = `El factor, ${datos.escalar.texto}, sale de la hoja: si es positivo, ${dicho(Q)} apunta como ${dicho(a!)}; si es negativo, al revés.`;
  // A factor that starts with a minus is bracketed, giving (-2)·A.
  const producto = `${k.startsWith('-') ? `\\left(${k}\\right)` : k}\\cdot ${tex(a!)}`;
  const filas = [
    [paso(pasos[0]!, datos.escalar.nombre ? deHoja : undefined)],
    [define(Q, producto, unidad)],
    [paso(pasos[2]!, `|${dicho(Q)}| = |k|·|${dicho(a!)}|:`)],
    [vale(modulo(Q), unidad), vale(`\\left|${k}\\right|\\cdot ${modulo(a!)}`, unidad)],
  ];
  // Vectors of space stop at the modulus. In the plane the components follow, and the angle too if
  // the result has a valid direction; a null vector has none to show.
  if (datos.comps.length > 2) return filas;
  const { nombres, fila } = cx.filaDeComponentes(Q, 2, unidad);
  if (!datos.direccion?.ok) return [...filas, fila];
  const theta = cx.define(escalar('theta', marca(Q)));
  const [x, y] = nombres as [Nombre, Nombre];
  // The y component goes first, then x.
  return [...filas, fila, [enGrados(`${tex(theta)}\\coloneq ${direccionTex(y, x)}`)]];
};

/**
 * Yields nothing when the result has no direction angles. Otherwise each angle is the arccosine of
 * a component over the modulus, and the squared cosines add up to 1: (1,2,2) has modulus 3 and
 * gives 1/9 + 4/9 + 4/9.
 */
function directores({ cx, vs: [v], res }: Encargo<'componentes'>, comps: readonly Nombre[]): FilasDeBloques {
  if (!res.datos.directores) return [];
  const angulos = ['alpha', 'beta', 'gamma'].map((g) => cx.define(escalar(g, marca(v!))));
  return [
    angulos.map((g, i) =>
      enGrados(`${tex(g)}\\coloneq \\arccos\\left(\\frac{${tex(comps[i]!)}}{${modulo(v!)}}\\right)`),
    ),
    [paso(res.pasos[2]!)],
    [vale(angulos.map((g) => `\\cos\\left(${tex(g)}\\right)^{2}`).join('+'))],
  ];
}

/**
 * The warning appears when the result has a step of that class, and takes its title from it. For
 * (-1,1) the arctangent gives -45°, while the direction is 135°.
 */
function trampa({ pasos }: ResultadoBueno<'componentes'>, [x, y]: readonly Nombre[]): FilasDeBloques {
  const ojo = pasos.find((p) => p.clase === 'aviso');
  if (!ojo) return [];
  return [
    [
      cuadro(
        'aviso',
        ojo.titulo,
        'La calculadora con tan⁻¹(y/x) solo devuelve ángulos entre −90° y 90°: en los cuadrantes II, III y IV ese número NO es la dirección.',
      ),
    ],
    [enGrados(`\\tan^{-1}\\left(\\frac{${tex(y!)}}{${tex(x!)}}\\right)`)],
  ];
}

export const componentes: Escritor<'componentes'> = (e) => {
  const { res, cx, vs } = e;
  const [v] = vs as [Nombre];
  const { datos, unidad, pasos } = res;
  const { nombres, fila } = cx.filaDeComponentes(v, datos.comps.length, unidad);
  const sombras =
    datos.comps.length > 2 ? 'El módulo, y el ángulo con cada eje:' : 'Cada componente es la sombra sobre su eje:';
  const inicio = [[paso(pasos[0]!)], [paso(pasos[1]!, sombras)], fila];
  // In space the direction angles replace the single θ, so the rows for the plane below are not
  // reached.
  if (datos.comps.length > 2) return [...inicio, [vale(modulo(v), unidad)], ...directores(e, nombres)];
  const medida = moduloDireccion(cx, { v, comps: nombres, datos, unidad, titulo: 'Paso 2 · módulo y dirección' });
  // Without a θ there is nothing to rebuild the components from, and the final check is left out.
  // For (3,4) it gives 5·0.6 = 3 and 5·0.8 = 4.
  const { theta } = medida;
  return [
    ...inicio,
    ...medida.filas,
    ...trampa(res, nombres),
    ...(theta
      ? [
          [paso(pasos.at(-1)!, 'El módulo por el coseno y por el seno de θ da las mismas componentes:')],
          ['cos', 'sin'].map((f) => vale(`${modulo(v)}\\cdot \\${f}\\left(${tex(theta)}\\right)`, unidad)),
        ]
      : []),
  ];
};

export const unitario: Escritor<'unitario'> = ({ res, cx, vs: [v] }) => {
  // Just the base of the chosen name is kept, or u if it cannot be read; the subscript comes from
  // the vector. Dividing by the modulus cancels the unit, so none is passed: (3,4)/5 = (0.6, 0.8),
  // which measures 1.
  const base = nombreDe(res.nombre)?.base ?? 'u';
  const u = cx.define({ base, sub: marca(v!), sobre: 'hat' });
  return [
    [paso(res.pasos[0]!)],
    [define(u, `\\frac{${tex(v!)}}{${modulo(v!)}}`)],
    [paso(res.pasos.at(-1)!, 'Mide 1:')],
    [vale(modulo(u))],
  ];
};
