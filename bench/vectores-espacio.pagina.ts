import type { Escena3D } from '../src/kits/escena3d/tipos';
import type { TORV as Modulos } from '../src/torv';
import { abre, type MedidaDePagina } from './medida';

declare const TORV: typeof Modulos;

/** Turning a scene of vectors, beside the same scene without their names. */
const vectoresEspacio: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 1000 });
  await abre(page, servidor);
  const tiempos = await page.evaluate(async () => {
    const app = TORV.App!;
    const vectores = Array.from({ length: 30 }, (_, i) => ({
      id: `v${i + 1}`,
      nombre: `F_${i + 1}`,
      valor: `[${(7 * i) % 11}, ${((5 * i) % 13) - 6}, ${((3 * i) % 9) - 3}] N`,
      desde: [0, 0, 0],
      ver: { rotulo: true, valor: i % 2 === 0, componentes: i < 3, angulo: i === 3 },
    }));
    const operaciones = [
      { id: 'o1', tipo: 'suma', args: ['v2', 'v3', 'v4'] },
      { id: 'o2', tipo: 'punto', args: ['v2', 'v3'] },
    ];
    app.cambiaHoja({
      formato: 'torv-1',
      title: '',
      meta: {},
      regions: [{ type: 'vectores', id: 'v', x: 20, y: 20, h: 900, modo: '3d', vectores, operaciones } as never],
    });
    const cuadro = (): Promise<void> => new Promise((listo) => requestAnimationFrame(() => setTimeout(listo)));
    const region = (): { _esp?: { esc?: Escena3D; host: HTMLElement } } => app.doc.regions.get('v') as never;
    while (!region()._esp?.esc?.getVista().ancho || !document.querySelector('.torv-ve canvas')) await cuadro();
    await new Promise((listo) => setTimeout(listo, 1000));
    const { esc, host } = region()._esp as { esc: Escena3D; host: HTMLElement };

    /** What the frames of a turn take, in the middle. */
    const gira = async (una: Escena3D, donde: HTMLElement): Promise<number> => {
      const lienzo = donde.querySelector('canvas')!;
      const { left, bottom } = lienzo.getBoundingClientRect();
      const manda = (tipo: string, x: number): void =>
        void lienzo.dispatchEvent(
          new PointerEvent(tipo, {
            ...{ clientX: left + 4 + x, clientY: bottom - 4, pointerId: 1, buttons: 1, bubbles: true },
          }),
        );
      manda('pointerdown', 0);
      const ms: number[] = [];
      for (let k = 1; k <= 90; k++) {
        manda('pointermove', 3 * k);
        await cuadro();
        ms.push(una.coste().rapido);
      }
      manda('pointerup', 270);
      return ms.slice(30).sort((a, b) => a - b)[30]!;
    };
    const con = await gira(esc, host);
    const caja = document.createElement('div');
    Object.assign(caja.style, { position: 'fixed', inset: '0 auto auto 0', zIndex: 99 });
    Object.assign(caja.style, { width: `${host.clientWidth}px`, height: `${host.clientHeight}px` });
    document.body.append(caja);
    const sola = TORV.GG3D!(caja, { pasoComun: true, opciones: { ayuda: false, nombres: false }, autoEncuadre: false });
    sola.setObjetos(esc.getObjetos()).setVista(esc.getVista(), true);
    await cuadro();
    return { con, sin: await gira(sola, caja) };
  });
  return [
    { nombre: 'girar 30 vectores en el espacio, con sus rótulos', ms: tiempos.con, limite: 16.7 },
    { nombre: 'la misma escena sin rótulos', ms: tiempos.sin },
  ];
};

export default vectoresEspacio;
