/*
 * Completes a triangle from some of its sides and angles in degrees. The data are checked for
 * range first, then one case is chosen by which measures are present, and that case fills in the
 * six of them. The given values are compared with the completed ones before the perimeter, area,
 * heights and radii are derived, so surplus data that contradict the rest are refused. When two
 * sides and an angle not between them allow a second triangle, it travels alongside the main one.
 */
import { num } from './escribe';

const RAD = Math.PI / 180;

export interface Triangulo {
  /** Sides, and the angle opposite each one in degrees. */
  a: number;
  b: number;
  c: number;
  A: number;
  B: number;
  C: number;
  perimetro: number;
  area: number;
  s: number;
  ha: number;
  hb: number;
  hc: number;
  /** Radius of the circle around it, and of the one inside. */
  R: number;
  r: number;
  /** Which data it was solved from. */
  caso: string;
  tipo: string;
  /** The other triangle that the same data allow. */
  ambiguo: {
    /**
     * Here nombre and tercero are the letters of two angles, and lado is the letter of the side
     * that changes with them; the numbers beside them belong to the second triangle.
     */
    nombre: string;
    angulo: number;
    tercero: string;
    anguloTercero: number;
    lado: string;
    largo: number;
  } | null;
}

export type Lado = 'a' | 'b' | 'c';
export type Angulo = 'A' | 'B' | 'C';
export type Datos = Partial<Record<Lado | Angulo, number>>;

const LADOS: readonly Lado[] = ['a', 'b', 'c'];
const anguloDe = (l: Lado): Angulo => l.toUpperCase() as Angulo;
/**
 * Fourteen digits drop the noise of the conversion, so the arccosine of 0.5 reads 60 and not
 * 60.00000000000001.
 */
const grados = (rad: number): number => Number((rad / RAD).toPrecision(14));
/**
 * Rounding can push a cosine just past 1, where Math.acos would give NaN; the clamp prevents it.
 */
const acos = (x: number): number => grados(Math.acos(Math.min(1, Math.max(-1, x))));
const seno = (g: number): number => Math.sin(g * RAD);

/** The angle opposite the first of three sides. */
const enfrente = (a: number, b: number, c: number): number => acos((b * b + c * c - a * a) / (2 * b * c));

type Medidas = Record<Lado | Angulo, number>;

/** From two sides and the angle between them, or from three sides, all of them. */
function completa(lados: Record<Lado, number>): Medidas {
  const { a, b, c } = lados;
  const A = enfrente(a, b, c);
  const B = enfrente(b, a, c);
  // Taking C as the remainder makes the three angles add up to 180 within rounding.
  return { ...lados, A, B, C: 180 - A - B };
}

function tresLados({ a, b, c }: Record<Lado, number>): Medidas {
  const [corto, medio, largo] = [a, b, c].sort((x, y) => x - y) as [number, number, number];
  // The margin also refuses flat triangles: 1, 2 and 3 fail because 1 + 2 does not exceed 3.
  if (corto + medio <= largo * (1 + 1e-12)) {
    throw new Error(
      `Con lados ${num(corto)}, ${num(medio)} y ${num(largo)} no hay triángulo: el mayor tiene que ser menor que la suma de los otros dos.`,
    );
  }
  return completa({ a, b, c });
}

/** The known side with the ratio that every side has to the sine of its angle. */
function porSenos(d: Datos, A: number, B: number, C: number): Medidas {
  const angulos = { A, B, C };
  const conocido = LADOS.find((l) => d[l] !== undefined)!;
  // With a = 5 and angles 30, 60 and 90 the ratio is 10, so c = 10 and b is about 8.66.
  const razon = d[conocido]! / seno(angulos[anguloDe(conocido)]);
  // A side that was given is kept as it is, which lets resuelveTriangulo judge a computed angle or
  // side against the data.
  const largo = (l: Lado): number => d[l] ?? razon * seno(angulos[anguloDe(l)]);
  return { a: largo('a'), b: largo('b'), c: largo('c'), ...angulos };
}

interface Caso {
  medidas: Medidas;
  caso: string;
  ambiguo?: Triangulo['ambiguo'];
}

/** Two sides and the angle opposite one of them: none, one or two triangles. */
function ladoLadoAngulo(d: Datos, opuesto: Lado, otro: Lado): Caso {
  const [l, m, ang] = [d[opuesto]!, d[otro]!, d[anguloDe(opuesto)]!];
  const tercero = LADOS.find((x) => x !== opuesto && x !== otro)!;
  // By the law of sines this is the sine of the angle opposite «otro»; above 1 no such angle
  // exists.
  const razon = (m * seno(ang)) / l;
  if (razon > 1 + 1e-12) {
    throw new Error(
      `Con ${opuesto} = ${num(l)}, ${otro} = ${num(m)} y ${anguloDe(opuesto)} = ${num(ang)}° no hay triángulo: el lado ${opuesto} no llega a cerrar.`,
    );
  }
  const agudo = grados(Math.asin(Math.min(1, razon)));
  const cierra = (angOtro: number) => {
    const angTercero = 180 - ang - angOtro;
    return { angOtro, angTercero, largo: (l * seno(angTercero)) / seno(ang) };
  };
  // A sine fits an acute angle and its supplement, except at 90, where both would be the same
  // triangle. With a = 6, b = 8 and A = 30, B may be 41.81 or 138.19, and both leave a positive
  // third angle. With a = 10 the second B is 156.42, which leaves -6.42 and is dropped.
  const posibles = (agudo >= 90 - 1e-9 ? [90] : [agudo, 180 - agudo]).map(cierra).filter((p) => p.angTercero > 1e-9);
  const [primera, segunda] = posibles;
  // The acute candidate leaves the larger third angle, so if it falls out the other one does too.
  if (!primera) {
    throw new Error(
      `Con esos datos no hay triángulo: enfrente de un ángulo de ${num(ang)}° tiene que estar el lado mayor.`,
    );
  }
  const medidas = {
    ...d,
    [tercero]: primera.largo,
    [anguloDe(otro)]: primera.angOtro,
    [anguloDe(tercero)]: primera.angTercero,
  } as Medidas;
  return {
    medidas,
    caso: 'Dos lados y un ángulo que no está entre ellos (LLA)',
    ambiguo: segunda
      ? {
          nombre: anguloDe(otro),
          angulo: segunda.angOtro,
          tercero: anguloDe(tercero),
          anguloTercero: segunda.angTercero,
          lado: tercero,
          largo: segunda.largo,
        }
      : null,
  };
}

function elige(d: Datos): Caso {
  const lados = LADOS.filter((l) => d[l] !== undefined);
  const angulos = LADOS.filter((l) => d[anguloDe(l)] !== undefined);
  // Three sides decide everything on their own; any angles given with them are only compared
  // afterwards.
  if (lados.length === 3) return { medidas: tresLados(d as Record<Lado, number>), caso: 'Tres lados (LLL)' };
  if (lados.length === 0) {
    throw new Error('Con solo los ángulos hay infinitos triángulos, unos mayores que otros: da al menos un lado.');
  }
  if (lados.length + angulos.length < 3)
    throw new Error('Hacen falta tres datos, y al menos uno tiene que ser un lado.');
  if (angulos.length >= 2) {
    const suma = angulos.reduce((s, l) => s + d[anguloDe(l)]!, 0);
    // Three angles may miss 180 by up to 1e-6, while two must leave room for a third.
    if (angulos.length === 3 ? Math.abs(suma - 180) > 1e-6 : suma >= 180 - 1e-9) {
      throw new Error(`Los ángulos de un triángulo suman 180°, y esos suman ${num(suma)}°.`);
    }
    // The remainder is used only for a missing angle; with three given, the typed ones stand.
    const [A, B, C] = LADOS.map((l) => d[anguloDe(l)] ?? 180 - suma) as [number, number, number];
    const [l] = lados as [Lado];
    const entre = lados.length === 1 && d[anguloDe(l)] === undefined;
    return {
      medidas: porSenos(d, A, B, C),
      caso: entre ? 'Un lado y los dos ángulos que están en él (ALA)' : 'Un lado y dos ángulos (LAA)',
    };
  }
  // The earlier exits leave exactly two sides and one angle here.
  const [l, m] = lados as [Lado, Lado];
  const [conAngulo] = angulos as [Lado];
  if (conAngulo === l || conAngulo === m) return ladoLadoAngulo(d, conAngulo, conAngulo === l ? m : l);
  const [x, y, g] = [d[l]!, d[m]!, d[anguloDe(conAngulo)]!];
  // The law of cosines written without subtracting large, nearly equal numbers when the angle is
  // small. For 3, 4 and 90° it is the root of 1 + 24, which is 5.
  const tercero = Math.sqrt((x - y) ** 2 + 4 * x * y * Math.sin((g * RAD) / 2) ** 2);
  // The typed angle goes last so that it replaces the one recomputed from the sides.
  return {
    medidas: { ...completa({ ...d, [conAngulo]: tercero } as Record<Lado, number>), [anguloDe(conAngulo)]: g },
    caso: 'Dos lados y el ángulo que forman (LAL)',
  };
}

function tipoDe({ a, b, c, A, B, C }: Medidas): string {
  const igual = (x: number, y: number): boolean => Math.abs(x - y) <= 1e-9 * Math.max(x, y);
  // Two near-equal pairs are enough for equilateral, since rounding could make the third
  // comparison miss.
  const iguales = [igual(a, b), igual(b, c), igual(a, c)].filter(Boolean).length;
  const lados = iguales >= 2 ? 'equilátero' : iguales === 1 ? 'isósceles' : 'escaleno';
  const mayor = Math.max(A, B, C);
  return `${lados} ${igual(mayor, 90) ? 'rectángulo' : mayor > 90 ? 'obtusángulo' : 'acutángulo'}`;
}

/** Heron's formula, in the order that loses no digits of a needle: 3, 4, 5 is exactly 6. */
function areaDe(...lados: [number, number, number]): number {
  const [x, y, z] = lados.sort((p, q) => q - p) as [number, number, number];
  // The brackets must stay as they are, because regrouping brings the rounding loss back. For 5,
  // 4, 3 the factors are 12, 2, 4 and 6, whose root is 24, and a quarter of it is 6.
  return Math.sqrt((x + (y + z)) * Math.max(0, z - (x - y)) * (z + (x - y)) * (x + (y - z))) / 4;
}

const NOMBRES: Readonly<Record<string, string>> = { a: 'El lado a', b: 'El lado b', c: 'El lado c' };

/** Solves a triangle from three of its six measures, one of them a side. Throws sentences. */
export function resuelveTriangulo(d: Datos): Triangulo {
  for (const [clave, valor] of Object.entries(d)) {
    const nombre = NOMBRES[clave] ?? `El ángulo ${clave}`;
    // Written as a negation so that NaN fails too. A key present with undefined also fails, so
    // measures not known must be left out of the object.
    if (!(valor > 0 && Number.isFinite(valor))) throw new Error(`${nombre} tiene que ser mayor que cero.`);
    if (!NOMBRES[clave] && valor >= 180) throw new Error(`${nombre} tiene que ser menor que 180°.`);
  }
  const { medidas, caso, ambiguo = null } = elige(d);
  const { a, b, c } = medidas;
  for (const l of [...LADOS, ...LADOS.map(anguloDe)]) {
    const dado = d[l];
    // The allowance is one part in ten thousand of the given value. Sides 3, 4 and 5 with A = 40
    // are refused, because A comes out near 36.87.
    if (dado !== undefined && Math.abs(dado - medidas[l]) > 1e-4 * dado) {
      throw new Error(
        `Los datos no casan: con los demás, ${l} tendría que valer ${num(medidas[l])} y has escrito ${num(dado)}. Deja vacío uno de ellos.`,
      );
    }
  }
  const s = (a + b + c) / 2;
  const area = areaDe(a, b, c);
  // For 3, 4 and 5 the area is 6, ha is 4, R is 60 / 24 = 2.5 and r is 6 / 6 = 1.
  return {
    ...medidas,
    perimetro: 2 * s,
    area,
    s,
    ha: (2 * area) / a,
    hb: (2 * area) / b,
    hc: (2 * area) / c,
    R: (a * b * c) / (4 * area),
    r: area / s,
    caso,
    tipo: tipoDe(medidas),
    ambiguo,
  };
}
