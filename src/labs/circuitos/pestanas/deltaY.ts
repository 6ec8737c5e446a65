/*
 * Converts a triangle of resistors into a star or the reverse, and solves a five-resistor bridge.
 * The field modo8 picks the path: "puente" solves the bridge, "y2d" goes from star to triangle,
 * and any other value goes from triangle to star. Both paths read their fields, let Resistencias
 * do the calculation, and build the chips, table, steps and drawing from the same results. After a
 * conversion both networks are measured between each pair of nodes, and the comparison decides the
 * verdict shown.
 */
import { type Delta, type Estrella, Resistencias } from '../../../math/circuito/resistencias';
import type { ChipLab, ResultadoLab } from '../../../regions/lab';
import { coloresCircuito, conLetrasQueCaben, letrero, SIN_EJES, si, siTex, vistaQueCabe } from '../../comun';
import type { CircuitosLab } from '..';
import { estrella, triangulo } from '../dibujo/deltaY';
import { esquemaPuente } from '../dibujo/puente';
import { subR } from '../dibujo/red';
import { avisoNombre, leeR } from '../lee-r';
import { cero } from '../limpia';

const R = Resistencias;
/**
 * Relative, not absolute: it is multiplied by the measured resistance, so the comparison is
 * equally strict for milliohms and megohms.
 */
const IGUAL = 1e-9;

/** The warning of the fields that hold something like the name of a resistor on the sheet. */
function avisa(lab: CircuitosLab, claves: readonly Parameters<typeof leeR>[1][]): Pick<ResultadoLab, 'aviso'> {
  // The raw text of the fields is checked here, not the numbers, since a variable's name is lost
  // once it has been evaluated.
  const avisos = avisoNombre(
    lab,
    claves.map((k) => lab.val(k)),
    (t) => lab.doc.graph.esVariable(t),
  );
  return avisos.length ? { aviso: avisos.join(' ') } : {};
}

/**
 * The order matters: the position gives the resistor its number, so P18 becomes R₁ and P58 becomes
 * R₅.
 */
const BRAZOS = ['P18', 'P28', 'P38', 'P48', 'P58'] as const;
const NUMEROS = [1, 2, 3, 4, 5] as const;

function puente(lab: CircuitosLab): ResultadoLab {
  const T = coloresCircuito();
  const [R1, R2, R3, R4, R5] = BRAZOS.map((k, i) => leeR(lab, k, subR(`R${i + 1}`))) as [
    number,
    number,
    number,
    number,
    number,
  ];
  const r = { R1, R2, R3, R4, R5 };
  const V = lab.numeroEn('Vp8', 'V');
  const p = R.puente(r, V);
  const { objs, vista } = esquemaPuente(r, p, V, T);
  // The view is fixed before the labels are fitted, because conLetrasQueCaben needs the final
  // window.
  const entera = vistaQueCabe(objs, vista);
  // The sign of I5 gives the direction, positive from C to D. Zero would fall into the second
  // case, but the chip prints "0 A" without a direction then.
  const sentido = p.I5 > 0 ? ', de C a D' : ', de D a C';
  return {
    ...avisa(lab, BRAZOS),
    resultados: [
      p.equilibrado
        ? { rot: 'el puente', txt: 'EQUILIBRADO: R₁·R₄ = R₂·R₃, y por R₅ no pasa corriente', clase: 'ok' }
        : { rot: 'el puente', txt: 'no está equilibrado (R₁·R₄ ≠ R₂·R₃): por R₅ pasa corriente' },
      { rot: 'resistencia equivalente', tex: `R_{\\text{eq}} = ${siTex(p.Req, 'Ω', 5)}`, clase: 'ok' },
      { rot: 'corriente de la fuente', tex: `I = ${siTex(p.I, 'A')}` },
      { rot: 'por el puente (R₅)', txt: p.equilibrado || p.I5 === 0 ? '0 A' : `${si(Math.abs(p.I5), 'A')}${sentido}` },
      { rot: 'tensiones (desde B)', tex: `V_C = ${siTex(p.VC, 'V')},\\quad V_D = ${siTex(p.VD, 'V')}` },
    ],
    tabla: {
      cab: ['', 'R', 'I', 'V = I·R', 'P'],
      filas: NUMEROS.map((i) => {
        // The table works with magnitudes, so a reversed bridge current still gives a positive
        // voltage. Each result goes through cero beside a reference in its own unit: source
        // current, source voltage, or their product for the power.
        const [Ri, Ii] = [r[`R${i}`], Math.abs(p[`I${i}`])];
        return [
          subR(`R${i}`),
          si(Ri, 'Ω'),
          si(cero(Ii, Math.abs(p.I)), 'A'),
          si(cero(Ii * Ri, Math.abs(V)), 'V'),
          si(cero(Ii * Ii * Ri, Math.abs(p.I * V)), 'W'),
        ];
      }),
    },
    pasos: p.pasos,
    nota: 'Por eso sirve para MEDIR una resistencia: si R₄ es la desconocida, se mueve R₃ (una resistencia variable) hasta que el galvanómetro R₅ marque cero, y entonces R₄ = R₂·R₃/R₁, sin que importe la pila ni el galvanómetro.',
    objetos: conLetrasQueCaben(objs, entera),
    vista: entera,
    claveVista: 'deltaY|puente',
    opcionesPlano: SIN_EJES,
  };
}

const DELTA = { ab: 'Rab8', bc: 'Rbc8', ca: 'Rca8' } as const;
const ESTRELLA = { a: 'Ra8', b: 'Rb8', c: 'Rc8' } as const;

/**
 * The order of the keys sets the order of the text, and each key must exist in valores, since the
 * lookup has no fallback.
 */
const lista = (valores: Readonly<Record<string, number>>, claves: readonly string[]): string =>
  claves.map((k) => `R_{${k}} = ${siTex(valores[k]!, 'Ω', 5)}`).join(',\\quad ');

function fichas(desdeDelta: boolean, delta: Delta, y: Estrella, iguales: boolean): ChipLab[] {
  // Holds either false or the sentence for the chip, so an unbalanced network adds no chip. With
  // 30 Ω on each side of the triangle, each star branch is 10 Ω; the other way, 10 Ω branches give
  // 30 Ω sides.
  const pareja = desdeDelta
    ? R.equilibrada(delta.ab, delta.bc, delta.ca) && `las tres de la estrella valen R_Δ/3 = ${si(y.a, 'Ω', 5)}`
    : R.equilibrada(y.a, y.b, y.c) && `las tres del triángulo valen 3·R_Y = ${si(delta.ab, 'Ω', 5)}`;
  return [
    desdeDelta
      ? { rot: 'la estrella', tex: lista({ ...y }, ['a', 'b', 'c']), clase: 'ok' }
      : { rot: 'el triángulo', tex: lista({ ...delta }, ['ab', 'bc', 'ca']), clase: 'ok' },
    ...(pareja ? [{ rot: 'red equilibrada', txt: pareja }] : []),
    {
      rot: 'comprobación (óhmetro)',
      txt: iguales ? 'entre cada par de nudos las dos redes miden lo mismo ✓' : 'NO coinciden: algo está mal',
      clase: iguales ? 'ok' : 'warn',
    },
  ];
}

function kennelly(lab: CircuitosLab, desdeDelta: boolean): ResultadoLab {
  const T = coloresCircuito();
  // Keeps the keys of the field map, so the result can be used directly as a Delta or an Estrella.
  // The key also forms the name passed to leeR: ab is read as R_ab.
  const lee = <K extends string>(campos: Readonly<Record<K, Parameters<typeof leeR>[1]>>): Record<K, number> =>
    Object.fromEntries(
      Object.entries(campos).map(([k, campo]) => [k, leeR(lab, campo as Parameters<typeof leeR>[1], `R_${k}`)]),
    ) as Record<K, number>;
  // Null means that the star is the given network. The typed values are kept as they are, and only
  // the other network is calculated.
  const dada = desdeDelta ? lee(DELTA) : null;
  const y = dada ? R.deltaAEstrella(dada) : lee(ESTRELLA);
  const delta = dada ?? R.estrellaADelta(y);
  const [enDelta, enY] = [R.paresDelta(delta), R.paresEstrella(y)];
  // A triangle side is measured in parallel with the other two in series, a star through two
  // branches. Three sides of 30 Ω give 30·60/90 = 20 Ω, and the matching star gives 10 + 10 = 20
  // Ω.
  const pares = (['ab', 'bc', 'ca'] as const).map((k) => ({
    nombre: `${k[0]} y ${k[1]}`,
    ...{ d: enDelta[k], y: enY[k] },
    igual: Math.abs(enDelta[k] - enY[k]) <= IGUAL * enDelta[k],
  }));
  // The given network stands on the left and the result on the right, so the arrow between them
  // reads in the direction of the conversion.
  const [xd, xy] = desdeDelta ? [-6.2, 6.2] : [6.2, -6.2];
  const pie = (id: string, x: number, nombre: string, esResultado: boolean) =>
    letrero(id, [x, -5.4], `${nombre} · el ${esResultado ? 'resultado' : 'dato'}`, esResultado ? T.I : T.suave);
  const objs = [
    ...triangulo(delta, { cx: xd, T, esResultado: !desdeDelta }),
    ...estrella(y, { cx: xy, T, esResultado: desdeDelta }),
    letrero('flecha', [0, 0.3], '⇄', T.tinta, { size: 26 }),
    pie('pieD', xd, 'Triángulo (Δ)', !desdeDelta),
    pie('pieY', xy, 'Estrella (Y)', desdeDelta),
  ];
  const vista = vistaQueCabe(objs, { x0: -12, x1: 12, y0: -6.5, y1: 4.7 });
  return {
    ...avisa(lab, Object.values<Parameters<typeof leeR>[1]>(desdeDelta ? DELTA : ESTRELLA)),
    resultados: fichas(
      desdeDelta,
      delta,
      y,
      pares.every((p) => p.igual),
    ),
    tabla: {
      cab: ['entre los nudos (el tercero al aire)', 'triángulo: R ∥ (las otras dos)', 'estrella: las dos ramas', ''],
      filas: pares.map((p) => [p.nombre, si(p.d, 'Ω', 5), si(p.y, 'Ω', 5), p.igual ? '✓ iguales' : '✗']),
    },
    pasos: R.pasosKennelly(delta, y, desdeDelta),
    nota: 'Por fuera no se distinguen: entre cada par de nudos miden lo mismo. Por eso una red que no es ni serie ni paralelo (un puente) se resuelve cambiando un triángulo por una estrella: mira el modo «puente de Wheatstone».',
    objetos: conLetrasQueCaben(objs, vista),
    vista,
    claveVista: 'deltaY|kennelly',
    opcionesPlano: SIN_EJES,
  };
}

/** Delta and star, and the bridge that is solved with them. */
export const deltaY = (lab: CircuitosLab): ResultadoLab =>
  lab.val('modo8') === 'puente' ? puente(lab) : kennelly(lab, lab.val('modo8') !== 'y2d');
