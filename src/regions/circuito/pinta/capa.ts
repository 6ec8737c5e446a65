/*
 * Builds, as one string of SVG, the marks that go with the pointer: previews of what is being
 * placed or wired, rings on terminals, and the handles of the selected part. capa reads the state
 * of the region and joins what its helpers return; a helper with nothing to show gives an empty
 * string, so no caller has to check. Points stay in grid units and become pixels through paso or s
 * as they are drawn.
 */
import { esTipoPieza, type TipoPieza } from '../../../datos/piezas-circuito';
import { mismo } from '../../../math/circuito/comun/puntos';
import type { P2, Pieza } from '../../../math/circuito/comun/tipos';
import { colocacion, nuevaPieza } from '../../../math/circuito/modelo';
import { SimbolosCtikz as S } from '../../../math/circuito/simbolos-ctikz';
import { type Atributos, marca } from '../../../math/circuito/simbolos-ctikz/svg';
import { rutaDe } from '../gestos/cableado';
import { bornesDe, radioDe } from '../gestos/medidas';
import { nombreCorriente } from '../ordenes/anotaciones';
import type { CircuitoRegion } from '../region';
import { marcaControl } from './control';

/**
 * An empty string comes back as it is, so nothing to show leaves no empty group behind.
 */
const tenue = (dentro: string, opacity = 0.6): string =>
  dentro && marca('g', { class: 'torv-cir-gesto', opacity }, dentro);

const aro = ([x, y]: P2, clase: 'es-todos' | 'es-sobre', s: number): string =>
  marca('circle', { class: `torv-cir-borne ${clase}`, cx: x * s, cy: y * s, r: 0.28 * s });

const toque = { class: 'torv-cir-hit', fill: 'none', 'pointer-events': 'all' };

/** The handles that stretch a part, with room for a finger around them. */
function asas({ id, a, b }: Pieza, s: number): string {
  const lado = 0.36 * s;
  // The square that takes the pointer never goes below 16 pixels, however small the visible one
  // is: at s = 20 they measure 16 and 7.2, at s = 50 both measure 18.
  const hueco = Math.max(lado, 16);
  // Equal heights make it horizontal; everything else, a slanted part included, counts as
  // vertical.
  const sentido = a[1] === b[1] ? 'es-h' : 'es-v';
  const asa = (borne: 'a' | 'b', [x, y]: P2): string => {
    const cuadro = (w: number, mas: Atributos): string =>
      marca('rect', { ...mas, x: x * s - w / 2, y: y * s - w / 2, width: w, height: w });
    return marca(
      'g',
      { class: `torv-cir-asa ${sentido}`, 'data-k': 'asa', 'data-id': id, 'data-borne': borne },
      marca('title', {}, 'Arrastra para estirar la pieza') + cuadro(hueco, toque) + cuadro(lado, {}),
    );
  };
  return asa('a', a) + asa('b', b);
}

function nueva({ modelo }: CircuitoRegion, tipo: TipoPieza, [a, b]: readonly [P2, P2], paso: number): string {
  const p = nuevaPieza(modelo, tipo, a, b);
  return S.pieza(p, { paso, valorTexto: p.valor, sinToque: true }).svg;
}

const cable = (pts: readonly P2[] | null, paso: number): string => (pts ? S.cable({ pts: [...pts] }, { paso }) : '');

function delGesto(r: CircuitoRegion, paso: number): string {
  const { gesto: g, modelo, herramienta } = r;
  // Until the pointer reaches another point only a part has a preview, with both ends set by
  // bornesDe; the other gestures would have no length or area yet.
  if (!g || mismo(g.desde, g.hasta)) {
    return g?.tipo === 'pieza' && esTipoPieza(herramienta)
      ? tenue(nueva(r, herramienta, bornesDe(herramienta, g.desde, g.hasta), paso))
      : '';
  }
  const { desde, hasta } = g;
  switch (g.tipo) {
    case 'caja': {
      // A rect takes no negative size, so the corner is the smaller of each coordinate: a drag
      // from (5, 4) to (2, 6) gives corner (2, 4), width 3 and height 2.
      const [x, y] = [Math.min(desde[0], hasta[0]), Math.min(desde[1], hasta[1])];
      const [w, h] = [Math.abs(hasta[0] - desde[0]), Math.abs(hasta[1] - desde[1])];
      return marca('rect', { class: 'torv-cir-caja', x: x * paso, y: y * paso, width: w * paso, height: h * paso });
    }
    case 'cable':
      return tenue(cable(rutaDe(modelo, desde, hasta, g.mayus), paso), 0.8);
    case 'pieza':
      return esTipoPieza(herramienta) ? tenue(nueva(r, herramienta, bornesDe(herramienta, desde, hasta), paso)) : '';
    case 'corriente':
      return tenue(S.corriente({ a: desde, b: hasta, texto: nombreCorriente(modelo), lado: 1 }, { paso }));
    case 'lazo': {
      const lazo = { c: desde, r: radioDe(desde, hasta), texto: nombreCorriente(modelo), sentido: 'horario' } as const;
      return tenue(S.lazo(lazo, { paso }));
    }
    default:
      return '';
  }
}

function delCableado({ _cableado: c, modelo }: CircuitoRegion, paso: number): string {
  if (!c) return '';
  // The stretch still to be fixed, drawn fainter than the points already set; null when the last
  // of these is where the pointer stands. The list of points must not be empty here.
  const resto = mismo(c.pts.at(-1)!, c.hasta) ? null : rutaDe(modelo, c.pts.at(-1)!, c.hasta, c.mayus);
  return (
    tenue(cable(c.pts, paso), 0.9) +
    tenue(cable(resto, paso), 0.5) +
    aro(c.conTeclas ? c.hasta : c.pts[0]!, 'es-sobre', paso)
  );
}

function delFantasma(r: CircuitoRegion, paso: number): string {
  const f = r._fantasma;
  if (!f) return '';
  if (esTipoPieza(f.que)) return tenue(nueva(r, f.que, colocacion(f.que, f.p, f.giro), paso));
  // What is neither a part nor a ground has only a ring to show where it would go.
  return f.que === 'tierra' ? tenue(S.tierra({ p: f.p }, { paso })) : aro(f.p, 'es-sobre', paso);
}

/** All that follows the pointer: terminals that light up, handles, and what is about to be drawn. */
export function capa(r: CircuitoRegion, paso: number): string {
  const { modelo, gesto, sel, herramienta } = r;
  const conCable = herramienta === 'cable' || r._cableado !== null || gesto?.tipo === 'cable';
  // Handles need the selection tool and no gesture under way. When the selected id is no longer in
  // the model, find gives undefined and no handles are drawn.
  const elegida =
    sel?.k === 'pieza' && !gesto && herramienta === 'sel' ? modelo.piezas.find((p) => p.id === sel.id) : null;
  // Later strings paint over earlier ones, so the ring under the pointer covers the general rings
  // on the terminals.
  return [
    ...(conCable ? modelo.piezas.flatMap((p) => [p.a, p.b].map((q) => aro(q, 'es-todos', paso))) : []),
    r._sobre && (!gesto || gesto.tipo === 'cable') ? aro(r._sobre.p, 'es-sobre', paso) : '',
    r._enTeclas ? aro(r._enTeclas, 'es-sobre', paso) : '',
    elegida ? asas(elegida, paso) : '',
    delGesto(r, paso),
    delCableado(r, paso),
    delFantasma(r, paso),
    marcaControl(r, paso),
  ].join('');
}
