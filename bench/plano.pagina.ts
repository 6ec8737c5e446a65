import type { Page } from 'playwright';
import { abre, carga, type MedidaDePagina, type Tiempo } from './medida';

const VECES = carga(60, 3);
/** The first ones load letters and compile code. */
const CALIENTA = carga(15, 1);
/** A plane may cost this many times what its curves cost on a bare canvas. */
const CONTRA_LIENZO = 1.5;

interface Caso {
  nombre: string;
  ratio: number;
  rotulos: boolean;
}

const CASOS: Caso[] = [
  { nombre: 'a 1 píxel por punto', ratio: 1, rotulos: false },
  { nombre: 'a 2 píxeles por punto', ratio: 2, rotulos: false },
  { nombre: 'con 20 nombres que buscan sitio', ratio: 1, rotulos: true },
];

/** One frame of a drag over 20 curves of 500 points: the curves alone, and the whole plane; median times, by turns. */
const arrastra = (page: Page, caso: Caso): Promise<{ solo: number; plano: number }> =>
  page.evaluate(
    async ({ veces, calienta, ratio, rotulos }) => {
      Object.defineProperty(globalThis, 'devicePixelRatio', { value: ratio, configurable: true });
      const host = document.createElement('div');
      host.style.cssText = 'position:fixed;inset:0 auto auto 0;width:800px;height:500px;z-index:9999';
      document.body.append(host);
      const plano = globalThis.VOZEV!(host, { view: { x0: -10, x1: 10, y0: -6, y1: 6 }, xlab: 'x', ylab: 'y' });
      plano.setOpts({ rotulosColocados: rotulos });
      const curvas = Array.from({ length: 20 }, (_, k) =>
        Array.from({ length: 500 }, (_, i): [number, number] => {
          const x = -12 + (24 * i) / 499;
          return [x, 4 * Math.sin(x * (0.4 + k / 15) + k) + (k - 10) / 8];
        }),
      );
      const colores = ['#1f4fb5', '#b4530e', '#0b7a5a', '#a01f24'];
      plano.setObjects(
        curvas.map((pts, k) => ({
          ...{ tipo: 'linea', id: `c${k}`, pts, color: colores[k % 4], nombre: `f_${k}`, rotular: rotulos },
        })),
      );
      const lienzo = document.createElement('canvas');
      lienzo.width = 800 * ratio;
      lienzo.height = 500 * ratio;
      const ctx = lienzo.getContext('2d')!;
      // Painting is put off until somebody looks.
      const mira = (c: HTMLCanvasElement) => c.getContext('2d')!.getImageData(0, 0, 1, 1);
      const cronometra = (c: HTMLCanvasElement, hazlo: () => void): number => {
        const desde = performance.now();
        hazlo();
        mira(c);
        return performance.now() - desde;
      };
      const solo = (dx: number): void => {
        ctx.setTransform(ratio, 0, 0, ratio, 0, 0);
        ctx.clearRect(0, 0, 800, 500);
        ctx.lineWidth = 2.2;
        ctx.lineJoin = ctx.lineCap = 'round';
        curvas.forEach((pts, k) => {
          ctx.strokeStyle = colores[k % 4]!;
          ctx.beginPath();
          for (const [x, y] of pts) ctx.lineTo(400 + (x - dx) * 39, 250 - y * 40);
          ctx.stroke();
        });
      };
      const tiempos: [number[], number[]] = [[], []];
      for (let i = 0; i < veces; i++) {
        const dx = i / 20;
        tiempos[0].push(cronometra(lienzo, () => solo(dx)));
        plano.setView({ x0: dx - 10, x1: dx + 10 }, true);
        tiempos[1].push(cronometra(plano.canvas, () => plano.redraw()));
      }
      plano.destroy();
      host.remove();
      const [a, b] = tiempos.map((t) => t.slice(calienta).sort((x, y) => x - y)[(veces - calienta) >> 1]!);
      return { solo: a!, plano: b! };
    },
    { veces: VECES, calienta: CALIENTA, ...caso },
  );

const plano: MedidaDePagina = async (page, casas) => {
  await abre(page, casas.servidor);
  // the kit comes after what every sheet needs
  await page.waitForFunction(() => !!globalThis.VOZEV);
  const tiempos: Tiempo[] = [];
  for (const caso of CASOS) {
    const { solo, plano } = await arrastra(page, caso);
    tiempos.push({ nombre: `20 curvas en un lienzo solo, ${caso.nombre}`, ms: solo });
    tiempos.push({ nombre: '  y en el plano', ms: plano, limite: solo * CONTRA_LIENZO });
  }
  return tiempos;
};

export default plano;
