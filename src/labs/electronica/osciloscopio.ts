import type { SimulacionOpAmp } from '../../math/circuito/opamp';
import { type GraficaLab, LabRegion, type ObjetoPlano } from '../../regions/lab';
import { claveDe, linea, unidadEje, unidadTiempo } from '../comun';
import type { Colores } from './esquema';

/** An input so many times smaller than the output would be a flat line beside it. */
const PLANA = 15;

/** The furthest of some values from 0. */
const mayor = (xs: Float64Array): number => xs.reduce((m, x) => Math.max(m, Math.abs(x)), 0);

/** Input, output and rails over time. */
export function osciloscopio(
  { t, v1, v2, vo }: SimulacionOpAmp,
  { Vsat, dosEntradas }: { Vsat: number; dosEntradas: boolean },
  T: Colores,
): GraficaLab {
  const fin = t.at(-1)!;
  const [por, unidad] = unidadTiempo(fin);
  const [entra, sale] = [Math.max(mayor(v1), dosEntradas ? mayor(v2) : 0), mayor(vo)];
  const veces = entra > 0 && sale > PLANA * entra ? 10 ** Math.floor(Math.log10(sale / entra)) : 1;
  const rot = veces > 1 ? ` ×${LabRegion.cif(veces)}` : '';
  // the rails are shown when the output comes near them
  const alto = Math.max(sale, veces * entra, 1e-12);
  const voltios = alto > 0.5 * Vsat ? 1.12 * Math.max(Vsat, veces * entra) : 1.15 * alto;
  const [porV, enV] = unidadEje(voltios, 'V');
  const tope = porV * voltios;
  const traza = (id: string, nombre: string, ys: Float64Array, color: string, grosor: number, por1 = 1): ObjetoPlano =>
    linea(
      id,
      Array.from(ys, (y, k) => [por * t[k]!, porV * por1 * y]),
      color,
      { nombre, grosor, encuadrar: false },
    );
  const riel = (id: string, y: number): ObjetoPlano =>
    linea(
      id,
      [
        [0, y],
        [por * fin, y],
      ],
      T.I,
      { nombre: 'rieles ±V_sat', grupo: 'riel', grosor: 1.4, trazo: [6, 4], encuadrar: false },
    );
  const vista = { x0: 0, x1: por * fin, y0: -tope, y1: tope };
  return {
    vista,
    clave: claveDe(vista),
    alineada: false,
    xlab: `t (${unidad})`,
    ylab: `v (${enV})`,
    leyenda: true,
    opciones: { reglas: false },
    objetos: [
      riel('riel+', porV * Vsat),
      riel('riel-', -porV * Vsat),
      // below the input, which a follower copies
      traza('vo', 'v_o', vo, T.o, 2.8),
      traza('v1', `${dosEntradas ? 'v₁' : 'v_ent'}${rot}`, v1, T.V, 1.8, veces),
      ...(dosEntradas ? [traza('v2', `v₂${rot}`, v2, T.R, 1.8, veces)] : []),
    ],
  };
}
