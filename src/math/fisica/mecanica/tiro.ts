import { sinRuido } from '../../../core/numerico/ruido';
import { completa } from './modelo';
import { exige, numeroDe, opcional, type Pedido, phi, psi, raiz } from './numerico';
import type { Estado, Evento, Modelo } from './tipos';

export interface DatosTiro {
  tVuelo: number;
  tCima: number | null;
  yMax: number;
  alcance: number;
  xSuelo: number;
  vSuelo: number;
  vxSuelo: number;
  vySuelo: number;
  /** In degrees, negative when it comes down. */
  anguloSuelo: number;
  /** The air: b/m, the terminal speed, the time it takes to tell, and the x that the path approaches. */
  k: number;
  vt: number;
  tau: number;
  xInf: number;
}

const SIN_SUELO = 'No se encontró el instante en que llega al suelo.';

/** When the height, which only falls after t0, is 0. */
function caida(alto: (t: number) => number, t0: number, y0: number, sube: number, k: number, vt: number): number {
  let t1 = Math.max(2 * t0, 1e-6) + (y0 + sube / k) / vt;
  for (let i = 0; i < 200 && alto(t1) > 0; i++) t1 *= 2;
  exige(!(alto(t1) > 0), SIN_SUELO);
  const t = raiz(alto, t0, t1);
  exige(Number.isFinite(t) && t > 0, SIN_SUELO);
  return t;
}

/** A body thrown over the ground y = 0, without air or with a resistance −b·v. */
export function tiro(p: Pedido<'y0' | 'vx0' | 'vy0' | 'g' | 'm', 'x0' | 'b'>): Modelo<DatosTiro> {
  const [x0, b] = [opcional(p.x0), opcional(p.b)];
  const y0 = numeroDe(p, 'y0', 'altura inicial');
  const [vx0, vy0] = [numeroDe(p, 'vx0', 'v₀ₓ'), numeroDe(p, 'vy0', 'v₀ᵧ')];
  const [g, m] = [numeroDe(p, 'g', 'g'), numeroDe(p, 'm', 'masa')];
  exige(g > 0, 'La gravedad g tiene que ser positiva (9,8 m/s² en la Tierra, 1,62 en la Luna).');
  exige(m > 0, 'La masa tiene que ser positiva.');
  exige(b >= 0, 'El coeficiente de resistencia b no puede ser negativo: el aire frena, no empuja.');
  exige(y0 >= 0, 'La altura inicial no puede ser negativa: el suelo está en y = 0.');
  exige(
    y0 > 0 || vy0 > 0,
    'Empieza en el suelo y no sube: no hay vuelo. Pon una altura inicial o una velocidad hacia arriba.',
  );
  const k = b / m;
  const vt = g / k;
  // Without air k is 0, and the same formulas are those of the parabola.
  const estado = (t: number): Estado => {
    const u = k * t;
    const [E, s] = [Math.exp(-u), t * psi(u)];
    const [vx, vy] = [vx0 * E, sinRuido(vy0 * E - g * s, g * s)];
    return {
      t,
      x: x0 + vx0 * s,
      y: y0 + vy0 * s - g * t * t * phi(u),
      vx,
      vy,
      ax: 0 - k * vx,
      ay: -g - k * vy,
    };
  };
  const tCima = vy0 > 0 ? (k ? Math.log1p((vy0 * k) / g) / k : vy0 / g) : null;
  const s = Math.sqrt(vy0 * vy0 + 2 * g * y0);
  const tVuelo = k
    ? caida((t) => estado(t).y, tCima ?? 0, y0, Math.max(0, vy0 + vt), k, vt)
    : vy0 >= 0
      ? (vy0 + s) / g
      : (2 * y0) / (s - vy0);
  // what is left of y there is rounding, and the end of each run would show it
  const enVuelo = (t: number): Estado => (t === tVuelo ? { ...estado(t), y: 0 } : estado(t));
  const eventos: Evento[] = [];
  const cima = tCima !== null && tCima < tVuelo ? estado(tCima) : null;
  if (cima) eventos.push({ id: 'cima', nombre: 'altura máxima', t: cima.t, x: cima.x, y: cima.y });
  const { x: xSuelo, vx: vxSuelo, vy: vySuelo } = estado(tVuelo);
  eventos.push({ id: 'suelo', nombre: 'llega al suelo', t: tVuelo, x: xSuelo, y: 0 });
  return completa({
    tipo: k ? 'tiro-lineal' : 'tiro',
    dim: 2,
    tf: tVuelo,
    vertical: true,
    estado: enVuelo,
    eventos,
    avisos:
      vy0 < -vt
        ? [
            'Se lanza hacia abajo MÁS RÁPIDO que la velocidad terminal: el aire lo va FRENANDO hasta v_t (la aceleración apunta hacia arriba).',
          ]
        : [],
    p: { x0, y0, vx0, vy0, g, m, b },
    datos: {
      tVuelo,
      tCima,
      yMax: cima?.y ?? y0,
      alcance: xSuelo - x0,
      xSuelo,
      vSuelo: Math.hypot(vxSuelo, vySuelo),
      vxSuelo,
      vySuelo,
      anguloSuelo: (Math.atan2(vySuelo, vxSuelo) * 180) / Math.PI,
      k,
      vt,
      tau: 1 / k,
      xInf: k ? x0 + vx0 / k : Number.POSITIVE_INFINITY,
    },
  });
}
