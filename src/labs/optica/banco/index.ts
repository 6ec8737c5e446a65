/*
 * Computes and draws an optical bench: the text of the setup becomes elements, these and the
 * object give a chain of images, and the chain gives figures, steps and rays. The drawing needs
 * two passes, because the height of the window depends on the rays and the rays are drawn for a
 * window. `banco` therefore traces them once in a provisional scene, takes the height from their
 * hits, and traces them again in the final one. Elements and labels come last, since they need
 * those hits and must keep clear of the rays.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { type Cadena, type ElementoOptico, type ObjetoOptico, Optica, type Rayo } from '../../../math/fisica/optica';
import type { ObjetoPlano, ResultadoLab } from '../../../regions/lab';
import { linea } from '../../comun';
import type { OpticaLab } from '..';
import type { ColoresOptica } from '../comun/colores';
import { dardo, eje, enPunta, estorbosDe, objetoEn } from '../comun/elementos';
import { type Escena, escenaLibre, PLANO } from '../comun/escena';
import { frase } from '../comun/rayos';
import { dibujaElementos, rotulosDeElementos } from './elementos';
import { sobreArcos, type Toque } from './superficie';
import { fichasDe, nombreDe, pasosDe } from './textos';

/** How many lengths of the bench an image may lie beyond it and still be drawn. */
const [CERCA, CERCA_FINAL] = [2.5, 6];

/** An image of the chain that is drawn. */
interface Dibujada {
  /**
   * Index of the stage that makes the image; people are shown k + 1.
   */
  k: number;
  x: number;
  h: number;
  real: boolean;
  final: boolean;
}

/**
 * An object at infinity has no place or height, just the angle at which its light arrives.
 */
function objetoDe(lab: OpticaLab): ObjetoOptico {
  return lab.val('bobj') === 'infinito'
    ? { infinito: true, angulo: lab.numeroEn('bang', '°') }
    : { x: lab.numeroEn('bx', 'cm'), h: lab.numeroEn('bh', 'cm') };
}

function imagenes(cad: Cadena, x0: number, x1: number, intermedias: boolean): Dibujada[] {
  const largo = x1 - x0;
  return cad.etapas.flatMap((e, k) => {
    const ultima = k === cad.etapas.length - 1;
    // With a bench of 20 cm, an intermediate image may lie 50 cm beyond either end and the final
    // one 120 cm; farther ones would shrink the bench to nothing.
    const lejos = (ultima ? CERCA_FINAL : CERCA) * largo;
    // An image at infinity can't be drawn, and intermediate ones appear if the user asks for them.
    if (!Number.isFinite(e.xImg) || e.xImg < x0 - lejos || e.xImg > x1 + lejos || !(ultima || intermedias)) return [];
    // For the last stage the chain's own verdict counts; a final result that carries no `real` is
    // taken as real.
    const real = ultima ? !('real' in cad.final) || cad.final.real : e.imagenReal;
    return [{ k, x: e.xImg, h: e.hImg, real, final: ultima }];
  });
}

/** Rays reach a curved surface well below its radius. */
const conAlto = (e: ElementoOptico): ElementoOptico =>
  e.alto === undefined && 'R' in e && Number.isFinite(e.R) ? { ...e, alto: Math.min(8, Math.abs(e.R)) } : e;

/** Light from infinitely far begins outside the window. */
function desdeLejos(rayo: Rayo, { vista, span }: Escena): Rayo {
  // The start moves left along the ray itself, so its path stays the same: from (0, 2) with slope
  // 0.1, going back to x = −10 gives height 1.
  const x0 = Math.min(rayo.x0, vista.x0 - span);
  return { ...rayo, x0, y0: rayo.y0 + rayo.u * (x0 - rayo.x0) };
}

interface RayoDibujado {
  objs: ObjetoPlano[];
  toques: Toque[];
  aviso: string[];
}

/** A ray with its lines backwards to a virtual image, and onwards to one that another element keeps from forming. */
function dibujaRayos(
  elementos: readonly ElementoOptico[],
  objeto: ObjetoOptico,
  cad: Cadena,
  dibujadas: readonly Dibujada[],
  escena: Escena,
  T: ColoresOptica,
): RayoDibujado[] {
  // One colour for each notable ray, by position; a fourth ray would find none.
  const colores = [T.r1, T.r4, T.r2];
  return Optica.rayosNotables(elementos.map(conAlto), objeto, cad).map((notable, n) => {
    const rayo = objeto.infinito ? desdeLejos(notable, escena) : notable;
    const id = `br${n}`;
    const color = colores[n]!;
    // The trace uses the elements as they are; the heights lent by `conAlto` serve just to choose
    // the rays.
    const traza = Optica.trazaRayos(elementos, cad.secuencia, rayo, 2 * escena.span);
    // Moves the hits from the flat planes of the calculation onto the drawn arcs, and tells which
    // elements were met above their radius; those become the notices below.
    const { pts, toques, fuera } = sobreArcos(traza.pts, elementos, cad.secuencia);
    const tenue = { grosor: 1.3, trazo: [5, 4], alpha: 0.7, grupo: id, encuadrar: false, leyenda: false };
    const hasta = (clave: string, de: P2, a: P2): ObjetoPlano => linea(clave, [de, a], color, tenue);
    const virtuales = dibujadas.flatMap(({ k, x, h, real, final }): ObjetoPlano[] => {
      if (final) {
        const [xU, yU] = [traza.xUlt, traza.yUlt];
        // A real final image lies on the ray already, so just a virtual one gets a dashed line,
        // from the last point of the trace.
        return real || xU === undefined || yU === undefined ? [] : [hasta(`${id}v`, [xU, yU], [x, h])];
      }
      // An image becomes a virtual object when the next element catches the light before it forms.
      // Counting the start of the ray as 0, point k + 2 is on that next element, and the dashed
      // line goes on from there.
      const cortada = cad.etapas[k + 1]?.objetoVirtual ? traza.pts[k + 2] : undefined;
      return cortada ? [hasta(`${id}o${k}`, cortada, [x, h])] : [];
    });
    return {
      objs: [
        linea(id, pts, color, { grosor: 1.8, sentido: true, nombre: rayo.nombre, grupo: id, encuadrar: false }),
        ...virtuales,
      ],
      toques,
      aviso: fuera.map(
        (e) =>
          `el rayo «${rayo.nombre}» llega a ${nombreDe(e, elementos)} más alto que el radio de su esfera: ahí el cálculo paraxial ya no vale y se dibuja en el plano del vértice`,
      ),
    };
  });
}

/** A bench of lenses, mirrors, surfaces and screens, with the images that each makes of the one before. */
export function banco(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const { elementos, error } = Optica.leeMontaje(lab.val('bmont'));
  // A setup that can't be read stops here, before anything is computed from it.
  if (error) throw new Error(error);
  const objeto = objetoDe(lab);
  const cad = Optica.cadena(elementos, objeto);
  const xs = [...elementos.map((e) => e.x), ...(objeto.infinito ? [] : [objeto.x])];
  // The leading 0 keeps the maximum finite when no element has a focal length or a radius.
  const focal = Math.max(
    0,
    ...elementos.map((e) =>
      e.tipo === 'lente' ? Math.abs(e.f) : 'R' in e && Number.isFinite(e.R) ? Math.abs(e.R) : 0,
    ),
  );
  const [a, b] = [Math.min(...xs), Math.max(...xs)];
  // A lone lens with light from infinity has no length of its own, so its focal length sets the
  // scale: f = 15 gives 15. Without even that, it is 10.
  const largo = b - a || focal || 10;
  const dibujadas = imagenes(cad, a, a + largo, lab.val('binter') === '1');
  // Light from infinity needs some empty space on the left to be seen arriving.
  const x0 = Math.min(a, ...dibujadas.map((i) => i.x)) - (objeto.infinito ? 0.35 * largo : 0);
  const x1 = Math.max(b, a + (xs.length > 1 ? 0 : largo), ...dibujadas.map((i) => i.x));
  // Surfaces whose radius is smaller than the window ask for 0.6 of it in height, so that their
  // bend can be seen. Flat ones have an infinite radius and drop out.
  const curvas = elementos.flatMap((e) => ('R' in e && Math.abs(e.R) < x1 - x0 ? [0.6 * Math.abs(e.R)] : []));
  // the rays tell how high it gets, and where they leave does not matter for it
  const previa = escenaLibre(lab, x0, x1, 1);
  // First pass: no images are handed over, as just the heights of the hits are wanted.
  const alturas = dibujaRayos(elementos, objeto, cad, [], previa, T).flatMap((r) => r.toques.map((t) => t.y));
  // If everything lies on the axis the maximum is 0, and a tenth of the length stands in so that
  // the window keeps some height.
  const ymax =
    Math.max(
      ...(objeto.infinito ? [] : [Math.abs(objeto.h)]),
      ...dibujadas.map((i) => Math.abs(i.h)),
      ...alturas,
      ...curvas,
      0,
    ) || 0.1 * largo;
  const escena = escenaLibre(lab, x0, x1, ymax, curvas.length > 0);
  const { vista, iguales, span, s } = escena;
  // Second pass, now with the final window and the lines to the images; these are the rays that
  // get drawn.
  const rayos = dibujaRayos(elementos, objeto, cad, dibujadas, escena, T);
  const objs = rayos.flatMap((r) => r.objs);
  // The tips of the arrows, which the labels have to keep clear of together with the rays.
  const dardos = [...(objeto.infinito ? [] : [objeto]), ...dibujadas].map(({ x, h }): P2 => [x, h]);
  const estorbos = estorbosDe(vista, objs, dardos, s);
  const D = {
    elementos,
    toques: rayos.flatMap((r) => r.toques),
    ymax,
    escena,
    estorbos,
    nombres: { cajas: [], segmentos: [] },
    T,
  };
  // Several rays may give the same notice; the set keeps it once.
  const avisos = new Set([...cad.avisos, ...rayos.flatMap((r) => r.aviso)]);
  // The object, its name and its handles are left out when the light comes from infinity, as there
  // is nothing to drag.
  return {
    resultados: fichasDe(cad, elementos),
    pasos: pasosDe(cad, elementos),
    aviso: [...avisos].map(frase).join(' ') || undefined,
    objetos: [
      eje(vista.x0 - span, vista.x1 + span, T),
      ...dibujaElementos(D),
      ...objs,
      ...dibujadas.map(({ k, x, h, real, final }) =>
        final
          ? dardo('bimg', x, h, T.img, real, { nombre: `imagen final (${real ? 'real' : 'virtual'})` })
          : dardo(`bimg${k}`, x, h, T.s, real, {
              nombre: `imagen ${k + 1} (${real ? 'real' : 'virtual'})`,
              grosor: 2,
              leyenda: false,
            }),
      ),
      ...rotulosDeElementos(D),
      ...(objeto.infinito ? [] : [enPunta('bobjt', objeto.x, objeto.h, 'objeto', T.obj, estorbos, s)]),
      ...dibujadas.map(({ k, x, h, final }) =>
        enPunta(final ? 'bimgt' : `bimg${k}t`, x, h, final ? 'imagen' : `I${k + 1}`, final ? T.img : T.s, estorbos, s),
      ),
      ...(objeto.infinito ? [] : objetoEn(objeto.x, objeto.h, 'bobj', 'bobjp', T)),
    ],
    vista,
    iguales,
    opcionesPlano: PLANO,
  };
}
