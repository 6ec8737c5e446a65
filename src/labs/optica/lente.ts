/*
 * Solves the lens tab: it turns the fields into a focal length, an image, the figures with their
 * written steps, and a drawing. The focal length comes first, since the later signs and sizes rest
 * on it. The image then settles how much of the plane is framed, and only with that view known can
 * the rays, the lens and the labels be laid out. Fields that give no usable lens or object end in
 * an error with a Spanish message.
 */
import type { P2, Ventana } from '../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { dardo, eje, enEje, enPunta, estorbosDe, lenteEn, objetoEn } from './comun/elementos';
import { escenaDe, masAlto, PLANO } from './comun/escena';
import {
  entre,
  fichasImagen,
  type Imagen,
  imagenDe,
  type Lugar,
  lugarDe,
  pasoAumento,
  pasoEcuacion,
} from './comun/imagen';
import { frase, hacia, piezas, type Rayo, segunImagen, seriaVertical } from './comun/rayos';
import { mas, menos, unidad } from './comun/vectores';

const { cif, cifTex } = LabRegion;

const CASOS: Readonly<Record<Lugar, string>> = {
  lejos: 'objeto más allá de 2F: imagen real, invertida y menor, entre F′ y 2F′',
  doble: 'objeto en 2F: imagen real, invertida e igual, en 2F′',
  entre: 'objeto entre 2F y F: imagen real, invertida y mayor, más allá de 2F′ (proyector)',
  foco: 'objeto en F: rayos paralelos, imagen en el infinito',
  cerca: 'objeto entre F y la lente: imagen virtual, derecha y mayor (lupa)',
};

/**
 * The sign of f is asked first, because a diverging lens gives the same kind of image wherever the
 * object stands. For f = 10 the place decides: p = 30 lies beyond 2F, 15 between 2F and F, 5
 * inside F.
 */
const casoLente = (p: number, f: number): string =>
  f < 0 ? 'lente divergente: imagen virtual, derecha y menor, del lado del objeto' : CASOS[lugarDe(p, f)];

interface Lente {
  O: P2;
  I: Imagen;
  /**
   * Tip of the image; null when q is infinite, and then perdida is true as well.
   */
  Ip: P2 | null;
  perdida: boolean;
  vista: Ventana;
}

/**
 * P is where the ray meets the plane of the lens, x = 0. This divides by d[0], so the caller must
 * leave vertical rays out.
 */
function dibujaRayo(rayo: Rayo & { d: P2 }, { O, I, Ip, perdida, vista }: Lente, L: number): ObjetoPlano[] {
  const P = mas(O, rayo.d, -O[0] / rayo.d[0]);
  // With the object at F there is no image point to aim at, and the rays leave parallel to the one
  // through the centre.
  const d = Ip ? segunImagen(P, Ip, I) : unidad([-O[0], -O[1]]);
  const fin = mas(P, d, L);
  // Only a virtual image has its rays prolonged backwards, a quarter beyond the image: from P at x
  // = 0 through an image at x = −20 the line ends at x = −25.
  const atras = I.q < 0 ? (Ip && !perdida ? mas(Ip, menos(Ip, P), 0.25) : mas(P, d, -L)) : null;
  return piezas(rayo, { O, toques: [P], fin, imagen: Ip && I.q > 0 && !perdida ? Ip : null, atras, vista });
}

/** The focal length of the fields, and how it came about. */
function focal(lab: OpticaLab): { f: number; paso: PasoLab | null } {
  const f = lab.focalDeLente();
  const caras = (['lr1', 'lr2'] as const).map((k) => lab.numeroEn(k, 'cm', true));
  if (caras.every((r) => r === null)) {
    const escrita = lab.numeroEn('f', 'cm');
    if (f === null)
      throw new Error(
        'La distancia focal no puede ser 0: positiva para una lente convergente, negativa para una divergente.',
      );
    return { f: escrita, paso: null };
  }
  const n = lab.numero('lnv', true) ?? 1.5;
  if (!(n > 1)) throw new Error('El índice del vidrio tiene que ser mayor que 1.');
  // Asked before f, so that a zero radius gets its own message and not the one for faces that
  // cancel.
  if (caras.includes(0))
    throw new Error('El radio de una cara no puede ser 0; para una cara plana, deja su campo vacío.');
  if (f === null) throw new Error('Con esos radios la lente no tiene potencia: las dos caras curvan igual.');
  // An empty radius is a flat face, whose 1/r is 0: with r₁ = 10 and n = 1.5, 1/f = 0.5 · 1/10 and
  // f = 20 cm.
  const [a, b] = caras.map((r) => (r === null ? '0' : `\\frac{1}{${entre(r)}}`));
  return {
    f,
    paso: {
      tex: `\\frac{1}{f} = (n - 1)\\left(\\frac{1}{r_1} - \\frac{1}{r_2}\\right) = (${cifTex(n, 5)} - 1)\\left(${a} - ${b}\\right) \\;\\Rightarrow\\; f = ${cifTex(f, 5)}\\ \\text{cm}`,
      nota: 'Ecuación del constructor: un radio es positivo cuando el centro de esa cara queda a la derecha.',
    },
  };
}

/** A thin lens at the origin; the object stands on the left. */
export function lente(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const { f, paso } = focal(lab);
  const [p, h] = [lab.numeroEn('lp', 'cm'), lab.numeroEn('lh', 'cm')];
  if (!(p > 0)) throw new Error('La distancia del objeto tiene que ser positiva: está a la izquierda de la lente.');
  const I = imagenDe(p, h, f);
  const Ip: P2 | null = Number.isFinite(I.q) ? [I.q, I.h] : null;
  const O: P2 = [-p, h];
  const talla = Math.max(p, 2 * Math.abs(f), Math.abs(h));
  // An image too far off is left out of the frame, or the rest would shrink beside it. With f =
  // 10, p = 11 and h = 3, talla is 20 and q = 110 exceeds 5 · 20, so it counts as lost.
  const perdida = !Ip || Math.abs(I.q) > 5 * talla || Math.abs(I.h) > 3 * talla;
  const alto = 0.3 * talla;
  // 2F on both sides, unless everything else would be small beside it
  const lejos = Math.abs(f) * (2 * Math.abs(f) < 1.6 * Math.max(p, perdida ? 0 : Math.abs(I.q)) ? 2 : 1);
  const aVer: P2[] = [O, [-p, -h], [-lejos, 0], [lejos, 0], [0, alto], [0, -alto], ...(Ip && !perdida ? [Ip] : [])];
  const altura = Math.max(Math.abs(h), Ip && !perdida ? Math.abs(I.h) : 0);
  const { vista, iguales, span, s } = escenaDe(lab, aVer, altura);
  const todos: Rayo[] = [
    { id: 'ra', d: [1, 0], color: T.r1, nombre: 'paralelo al eje', n: 1 },
    { id: 'rb', d: hacia(O, -f), color: T.r2, nombre: f > 0 ? 'por el foco F' : 'hacia el foco F', n: 2 },
    { id: 'rd', d: hacia(O, 0), color: T.r4, nombre: 'por el centro óptico', n: 4 },
  ];
  const elegidos = todos.filter(({ n }) => lab.val(`lv${n}` as 'lv1') === '1');
  // A vertical ray never reaches the lens: it is not drawn, and only its name goes on, into the
  // warning.
  const vertical = elegidos.find(({ d }) => !d);
  const rayos = elegidos.flatMap((r) => (r.d ? [{ ...r, d: r.d }] : []));
  const objs = rayos.flatMap((r) => dibujaRayo(r, { O, I, Ip, perdida, vista }, 3 * span));
  // The same points as P in dibujaRayo, since p = −O[0]; the lens must be tall enough to hold
  // them.
  const toque = masAlto(rayos.map(({ d }) => mas(O, d, p / d[0])));
  const H = Math.max(0.3 * (vista.y1 - vista.y0), 1.1 * toque);
  const estorbos = estorbosDe(vista, objs, [O, perdida ? null : Ip], s);
  const marcas = (
    [
      [-f, 'F'],
      [f, 'F′'],
      [-2 * f, '2F'],
      [2 * f, '2F′'],
    ] as const
  ).filter(([x]) => Math.abs(x - (vista.x0 + vista.x1) / 2) < 0.48 * span);
  // Infinity is also greater than 0, so the test for a finite q has to come before the one for its
  // sign.
  const donde = !Number.isFinite(I.q)
    ? 'El objeto está en el foco: los rayos salen paralelos y no se cortan.'
    : I.q > 0
      ? 'q > 0: la imagen se forma al otro lado de la lente, donde se cortan los rayos; se recoge en una pantalla.'
      : 'q < 0: la imagen queda del lado del objeto, donde se cortan las prolongaciones; se ve mirando a través de la lente.';
  return {
    resultados: [
      { rot: 'distancia focal f', txt: `${cif(f, 5)} cm` },
      { rot: 'potencia P = 1/f', txt: `${cif(100 / f, 5)} dioptrías` },
      ...fichasImagen(I, casoLente(p, f)),
    ],
    pasos: [...(paso ? [paso] : []), pasoEcuacion(p, f, I, donde), ...pasoAumento(p, h, I)],
    aviso: vertical && frase(seriaVertical(vertical.nombre)),
    objetos: [
      eje(vista.x0 - span, vista.x1 + span, T),
      ...lenteEn('lente', 0, f, H, span, f > 0 ? 'lente convergente' : 'lente divergente', T),
      ...objs,
      ...(Ip && !perdida
        ? [dardo('img', Ip[0], Ip[1], T.img, I.q > 0, { nombre: `imagen ${I.q > 0 ? 'real' : 'virtual'}` })]
        : []),
      ...marcas.flatMap(([x, txt], i) => enEje(`m${i}`, x, txt, T.tinta, estorbos, s)),
      enPunta('objt', -p, h, 'objeto', T.obj, estorbos, s),
      ...(Ip && !perdida ? [enPunta('imgt', Ip[0], Ip[1], 'imagen', T.img, estorbos, s)] : []),
      ...objetoEn(-p, h, 'lobj', 'lobjp', T),
    ],
    vista,
    iguales,
    opcionesPlano: PLANO,
  };
}
