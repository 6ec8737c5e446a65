/*
 * Draws the free-body diagram of a block on an inclined plane, with a pulley and a hanging mass if
 * the geometry has them. The still objects are made once; a function of t asks the solution for
 * its state and builds the block, rope, axes, arrows and labels anew. One scale from newtons to
 * metres serves the whole motion, so that arrows at different instants can be compared. Forces are
 * first gathered as plain records, which feed both the arrows and the placing of labels.
 */
import type { P2, Recuadro } from '../../../kits/plano/tipos';
import type { EstadoPlano } from '../../../math/fisica/plano-inclinado';
import { PlanoInclinado } from '../../../math/fisica/plano-inclinado';
import { LabRegion, type ObjetoPlano } from '../../../regions/lab';
import { area, flecha, linea, ptsArco, ptsCaja, ptsCirculo, puntos, rgba, texto } from '../../comun';
import { aRad, escalaDe, uds } from '../dibujo';
import type { Piezas } from '../tipos';
import { type GeoPlano, type Polea, suma } from './geometria';
import { anchoRotulo, colocaRotulos, ROT_TAM, type Rotulado } from './rotulos';
import type { Cuadro } from './tipos';

/** The longest arrow, as a share of the plane. */
const LARGO = 0.34;

/**
 * For decoration: it can't be picked, isn't in the legend and doesn't count when the view is
 * framed.
 */
const QUIETO = { seleccionable: false, leyenda: false, encuadrar: false } as const;
const SUELTO = { leyenda: false, encuadrar: false } as const;

interface Fuerza extends Rotulado {
  grosor: number;
  trazo?: number[];
}

// --- what stands still -------------------------------------------------------------------------------------------

/** Where the angle is written: inside the plane, or under it where it is too thin. */
function lugarAngulo({ L, th }: GeoPlano): P2 {
  // At 30° the label goes on the bisector, at (0.29 L, 0.078 L). Under 14° the wedge is too low to
  // hold it there.
  if (th < 14) return [0.3 * L, -0.07 * L];
  const medio = aRad(th) / 2;
  return [0.3 * L * Math.cos(medio), 0.3 * L * Math.sin(medio)];
}

/** The table on which the plane stands, the floor below it and the wheel at the top. */
function soporte({ L, u, n, C, cuna }: GeoPlano, { rp, Pc, hM }: Polea, K: Cuadro['K']): ObjetoPlano[] {
  // The table top is at y = 0, the same level as the foot of the plane. The floor lies hM below,
  // to leave room for the hanging mass.
  const [x0, x1] = [-0.35 * L, cuna[2]![0]];
  const madera = { ...QUIETO, borde: false, fill: rgba(K.suelo, 0.28, '#586a7f', 2) };
  return [
    area('mesa', ptsCaja(x0, -0.05 * L, x1, 0), K.suelo, { ...madera, nombre: 'mesa' }),
    area('pata', ptsCaja(x0 + 0.08 * L, -hM, x0 + 0.14 * L, -0.05 * L), K.suelo, madera),
    area('pata2', ptsCaja(x1 - 0.14 * L, -hM, x1 - 0.08 * L, -0.05 * L), K.suelo, madera),
    linea(
      'piso',
      [
        [-2 * L, -hM],
        [4 * L, -hM],
      ],
      K.suelo,
      { ...QUIETO, grosor: 2, nombre: 'suelo' },
    ),
    linea('brazo', [suma(C, -0.05 * L, u), suma(Pc, 0, u), suma(C, 0, u, -0.02 * L, n)], K.tinta, {
      ...QUIETO,
      grosor: 2.4,
    }),
    linea('polea', ptsCirculo(Pc, rp, 48), K.tinta, { ...QUIETO, grosor: 2.2, nombre: 'polea' }),
    puntos('eje_polea', [Pc], K.tinta, { ...QUIETO, radio: 3 }),
  ];
}

/**
 * Without a pulley the plane rests on a floor at y = 0. The id 'cima' of the handle is one of the
 * two that arrastraPlano answers to, the other being 'bloque'; both have to match there.
 */
function estaticos({ geo, K }: Cuadro): ObjetoPlano[] {
  const { L, th, C, cuna, polea } = geo;
  return [
    ...(polea
      ? soporte(geo, polea, K)
      : [
          linea(
            'suelo',
            [
              [-2 * L, 0],
              [4 * L, 0],
            ],
            K.suelo,
            { ...QUIETO, grosor: 2 },
          ),
        ]),
    area('cuna', cuna, K.sup, { ...SUELTO, nombre: 'plano', fill: rgba(K.sup, 0.12, '#0284c7', 2), borde: true }),
    ...(th > 0 ? [linea('angulo', ptsArco([0, 0], 0.2 * L, 0, aRad(th)), K.tinta, { ...QUIETO, grosor: 1.4 })] : []),
    texto('anguloT', lugarAngulo(geo), `θ = ${LabRegion.cif(th, 4)}°`, K.tinta, {
      ...QUIETO,
      align: 'center',
      dx: 0,
      dy: 0,
      size: ROT_TAM,
    }),
    puntos('cima', [C], K.sup, {
      ...SUELTO,
      radio: 8,
      drag: true,
      nombre: 'lo alto del plano (arrástralo: cambia el ángulo)',
    }),
  ];
}

// --- the forces --------------------------------------------------------------------------------------------------

/** How far the top of the hanging mass is below the wheel's centre. */
const bajada = ({ d0 }: Polea, s: number, s0: number): number => d0 + (s - s0);

function fuerzas({ sol, geo, K, ver, conF }: Cuadro, e: EstadoPlano, kF: number): Fuerza[] {
  const { P, Ppar, Pperp, N, P2: peso2, q } = sol.datos;
  const { L, u, n, b, hb, polea } = geo;
  const centro = geo.centro(e.s);
  const conValor = (nombre: string, valor: number): string =>
    ver.valores ? `${nombre} = ${uds(valor, 'N', 4)}` : nombre;
  const lista: Fuerza[] = [];
  // Forces enter as a size and a direction, and leave as an arrow in plane coordinates. What is
  // given in o replaces the default thickness, as it is spread last.
  const pon = (id: string, de: P2, hacia: P2, N0: number, color: string, nombre: string, o: Partial<Fuerza> = {}) => {
    // An arrow with no visible length would have no direction, so it is left out together with its
    // label.
    if (Math.abs(N0) * kF <= 1e-9 * L) return;
    // The arrow of friction gets its size without sign, since its direction is chosen beforehand;
    // the label shows the signed value, positive up the plane.
    const valor = id === 'f' ? e.f : N0;
    lista.push({ id, de, a: suma(de, N0 * kF, hacia), txt: conValor(nombre, valor), color, grosor: 2.6, ...o });
  };
  const abajo: P2 = [0, -1];
  const contra = ([x, y]: P2): P2 => [-x, -y];
  pon('P', centro, abajo, P, K.tinta, 'P');
  if (ver.componentes) {
    const fina = { grosor: 1.6, trazo: [6, 5] };
    pon('Ppar', centro, contra(u), Ppar, K.s, 'P∥', fina);
    pon('Pperp', centro, contra(n), Pperp, K.s, 'P⊥', fina);
  }
  pon('N', centro, n, N, K.N, 'N');
  // Measured against the weight, so that a rounding residue isn't drawn as friction.
  if (Math.abs(e.f) > 1e-9 * P) {
    const nombre = e.tipo === 'reposo' ? 'f_s' : 'f_k';
    pon('f', geo.contacto(e.s), e.f > 0 ? u : contra(u), Math.abs(e.f), K.f, nombre);
  }
  if (conF && q.F > 0) {
    const [sen, cos] = PlanoInclinado.senCos(q.phi);
    // When F is nearly along the plane, under some 14.5°, it would lie over the rope's pull, which
    // also goes along u. It is then raised by 0.3 of hb.
    const junto = polea && Math.abs(sen) < 0.25 ? 0.3 * hb : 0;
    pon('F', suma(centro, junto, n), suma([0, 0], cos, u, sen, n), q.F, K.F, 'F');
  }
  if (polea) {
    // The height of the top of the hanging mass, where the rope holds it. It goes down as much as
    // the block goes up: 0.5 m more of s is 0.5 m lower.
    const arriba = polea.Pc[1] - bajada(polea, e.s, q.s0);
    const fina = { grosor: 2.2 };
    pon('T', suma(centro, b / 2, u), u, e.T, K.T, 'T');
    pon('T2', [polea.x, arriba], [0, 1], e.T, K.T, 'T', fina);
    pon('P2', [polea.x, arriba - polea.h2 / 2], abajo, peso2, K.tinta, 'm₂g', fina);
  }
  return lista;
}

/** The net force over the block. One too short for an arrow is told in words. */
function neta({ sol, geo, K, ver }: Cuadro, e: EstadoPlano, kF: number): Fuerza {
  const { L, u, n, hb } = geo;
  // Signed along u: a negative value points the arrow down the plane.
  const F = sol.datos.q.m * e.a;
  const de = suma(geo.centro(e.s), hb / 2 + 0.07 * L, n);
  const nula = Math.abs(F) <= 1e-9 * sol.datos.P;
  const txt = nula ? 'ΣF = 0' : ver.valores ? `ΣF = m·a = ${uds(Math.abs(F), 'N', 3)}` : 'ΣF = m·a';
  // If too short, a is the very same array as de. The scene compares the two by identity to skip
  // the arrow, while the label is still placed, so a copy with equal coordinates would not do.
  const a = Math.abs(F) * kF > 0.01 * L ? suma(de, F * kF, u) : de;
  return { id: 'neta', de, a, txt, color: K.neta, grosor: 3 };
}

function cuerda(geo: GeoPlano, { Pc, rp, x, w2, h2 }: Polea, s: number, d: number, K: Cuadro['K']): ObjetoPlano[] {
  const { u, n, b } = geo;
  const desde = Math.atan2(n[1], n[0]);
  const alto = Pc[1] - d;
  // The arc that the rope follows on the wheel, from the direction of n down to angle 0. At θ =
  // 30° n points to 120°, so the steps run from 112.5° to 0. The starting point itself is added in
  // pts, before these.
  const rueda = Array.from({ length: 16 }, (_, i): P2 => {
    const a = desde * (1 - (i + 1) / 16);
    return [Pc[0] + rp * Math.cos(a), Pc[1] + rp * Math.sin(a)];
  });
  const pts = [suma(geo.centro(s), b / 2, u), suma(Pc, rp, n), ...rueda, [x, alto] as P2];
  return [
    linea('cuerda', pts, K.tinta, { ...SUELTO, grosor: 1.4, seleccionable: false, nombre: 'cuerda' }),
    area('m2', ptsCaja(x - w2 / 2, alto - h2, x + w2 / 2, alto), K.obj, {
      ...SUELTO,
      fill: rgba(K.obj, 0.3, '#7a4a12', 2),
      borde: true,
      nombre: 'masa colgante m₂',
    }),
  ];
}

function ejes({ geo, K }: Cuadro, s: number): ObjetoPlano[] {
  const { L, u, n } = geo;
  const c = geo.centro(s);
  // A dashed line through the centre of the block, as long on one side as on the other, with its
  // letter at the positive end.
  const uno = (id: string, largo: number, v: P2, letra: string, dx: number, dy: number): ObjetoPlano[] => {
    const fin = suma(c, largo, v);
    return [
      linea(id, [suma(c, -largo, v), fin], K.s, { ...QUIETO, grosor: 1.1, estilo: 'dash' }),
      texto(`${id}T`, fin, letra, K.s, { ...QUIETO, dx, dy, size: 12 }),
    ];
  };
  return [...uno('ejeX', 0.36 * L, u, 'x′', 4, 8), ...uno('ejeY', 0.3 * L, n, 'y′', 6, 4)];
}

/** What no label may cover, in pixels: the angle, the handle at the top and the wheel. */
function fijas(geo: GeoPlano, ppm: number): Recuadro[] {
  const caja = ([x, y]: P2, dx: number, dy: number): Recuadro => {
    // Pixels grow downwards, hence the change of sign in y. Arrows, obstacles and frame have to
    // share this origin and scale for overlaps to be found.
    const [px, py] = [x * ppm, -y * ppm];
    return { x0: px - dx, x1: px + dx, y0: py - dy, y1: py + dy };
  };
  const { polea } = geo;
  return [
    caja(lugarAngulo(geo), anchoRotulo('θ = 26,57°') / 2, 7),
    caja(geo.C, 9, 9),
    ...(polea ? [caja(polea.Pc, polea.rp * ppm, polea.rp * ppm)] : []),
  ];
}

/** The free-body diagram, moving. */
export function escena(cuadro: Cuadro): Pick<Piezas, 'estaticos' | 'moviles'> {
  const { sol, geo, K, ver, encuadre } = cuadro;
  const { P, N, P2: peso2, q } = sol.datos;
  // One tension for each stretch of the motion, from its acceleration. Without a hanging mass they
  // are 0 and don't affect the scale.
  const tensiones = sol.tramos.map(({ a }) => (q.m2 > 0 ? q.m2 * (q.g - a) : 0));
  const kF = escalaDe(LARGO * geo.L, P, N, q.F, peso2, ...tensiones);
  const moviles = (t: number): ObjetoPlano[] => {
    const e = sol.estado(t);
    const flechas = [...fuerzas(cuadro, e, kF), ...(ver.neta ? [neta(cuadro, e, kF)] : [])];
    const [a, b, c, d] = geo.esquinas(e.s);
    // Lines that labels should keep off: the edges of the block, the slope and the ground.
    const lineas: [P2, P2][] = [
      [a, b],
      [b, c],
      [c, d],
      [d, a],
      [[0, 0], geo.C],
      [
        [-geo.L, 0],
        [2 * geo.L, 0],
      ],
    ];
    // Asked for at each drawing, because zooming changes the pixels per metre and with them the
    // room that a label takes.
    const { ppm, ventana: v } = encuadre();
    const { textos } = colocaRotulos(flechas, ppm, {
      obstaculos: lineas,
      fijas: fijas(geo, ppm),
      marco: { x0: v.x0 * ppm, x1: v.x1 * ppm, y0: -v.y1 * ppm, y1: -v.y0 * ppm },
    });
    return [
      area('bloque_c', [a, b, c, d], K.obj, {
        ...SUELTO,
        fill: rgba(K.obj, 0.3, '#7a4a12', 2),
        borde: true,
        nombre: 'bloque',
      }),
      ...(geo.polea ? cuerda(geo, geo.polea, e.s, bajada(geo.polea, e.s, q.s0), K) : []),
      ...(ver.ejes ? ejes(cuadro, e.s) : []),
      ...flechas
        .filter(({ de, a: punta }) => de !== punta)
        .map(({ id, de, a: punta, color, grosor, trazo, txt }) =>
          flecha(`fz_${id}`, de, punta, color, {
            ...SUELTO,
            punta: 'dardo',
            grosor,
            seleccionable: true,
            nombre: txt.split(' =')[0],
            ...(trazo && { trazo }),
          }),
        ),
      ...textos,
      puntos('bloque', [geo.centro(e.s)], K.obj, {
        ...SUELTO,
        simbolo: 'aro',
        radio: 11,
        drag: true,
        nombre: 'bloque (arrástralo: elige dónde empieza)',
      }),
    ];
  };
  return { estaticos: estaticos(cuadro), moviles };
}
