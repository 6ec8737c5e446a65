import type { Complejo } from '../../../core/numerico/complejo';
import { el } from '../../../kits/dom';
import type { Pieza } from '../../../math/circuito/comun/tipos';
import { recompone } from '../../../math/circuito/tarjeta-pieza/forma';
import { coma, escalaDe, leeNumero, polar, rect } from '../../../math/circuito/tarjeta-pieza/numeros';
import { casilla, llena } from '../../../regions/base/tarjeta';
import { fila } from '../piezas';
import type { Estado, Ficha, Seccion } from '../tipos';
import { diagrama } from './diagrama';
import { prefijos, unidadViva } from './prefijos';

type Renglon = 'polar' | 'rect';

const corto = (x: number): string => coma(Number(x.toPrecision(10)), 10);

/** A complex value by modulus and angle and by its parts: what is typed in one row fills the other. */
export function editorFasor(f: Ficha, p: Pieza): Seccion {
  const { ajustes } = f;
  let desde: Renglon = 'polar';
  const caja = (clave: string, etiqueta: string, renglon: Renglon): HTMLInputElement => {
    const c = casilla({
      clave,
      etiqueta,
      texto: '',
      alEscribir() {
        desde = renglon;
        const texto = textoDe();
        enlaza();
        if (texto) f.vive(texto);
      },
      alConfirmar() {
        const texto = textoDe();
        if (texto) f.confirma(texto, 'Cambiar el fasor');
        else f.avisa('Faltan números: escriba el módulo y el ángulo, o la parte real y la imaginaria.');
        return texto !== '';
      },
      alDejar: () => f.deja(),
    });
    if (clave === 'mod') c.inputMode = 'decimal';
    return c;
  };
  const mod = caja('mod', `Módulo |${ajustes.unidad || 'Z'}|`, 'polar');
  const ang = caja('ang', 'Ángulo en grados', 'polar');
  const re = caja('re', 'Parte real', 'rect');
  const im = caja('im', 'Parte imaginaria (lo que multiplica a j)', 'rect');

  const leidas = (): [number, number] | null => {
    const [a, b] = (desde === 'polar' ? [mod, ang] : [re, im]).map((c) => leeNumero(c.value)) as [
      number | null,
      number | null,
    ];
    return a === null || b === null ? null : [a, b];
  };
  /** Empty when a number is missing. */
  const textoDe = (): string => {
    const par = leidas();
    if (!par) return '';
    const { prefijo, unidad } = ajustes;
    return recompone(
      desde === 'polar'
        ? { forma: 'fasor', modulo: par[0], angulo: par[1], prefijo, unidad }
        : { forma: 'rect', re: par[0], im: par[1], prefijo, unidad },
    );
  };
  const pon = (a: HTMLInputElement, b: HTMLInputElement, par: readonly [number, number] | null): void => {
    llena(a, par ? corto(par[0]) : '');
    llena(b, par ? corto(par[1]) : '');
  };
  const enlaza = (): void => {
    const par = leidas();
    if (desde === 'polar') {
      const z = par && rect(...par);
      pon(re, im, z && [z.re, z.im]);
    } else {
      const z = par && polar({ re: par[0], im: par[1] });
      pon(mod, ang, z && [z.mod, z.ang]);
    }
  };
  const llenaDe = (z: Complejo | null): void => {
    const k = escalaDe(ajustes.prefijo);
    const { mod: m, ang: g } = polar(z ?? { re: 0, im: 0 });
    pon(mod, ang, z && [m / k, g]);
    pon(re, im, z && [z.re / k, z.im / k]);
  };

  const unidades = [unidadViva(f), unidadViva(f)] as const;
  const dibujo = diagrama();
  const deUnidad = prefijos(f, (prefijo) => {
    ajustes.prefijo = prefijo;
    const texto = textoDe();
    if (texto) f.guarda(texto, 'Cambiar el prefijo');
    else f.refresca();
  });
  llenaDe(f.lee(p.valor).valor);
  return {
    el: el(
      'div',
      null,
      el(
        'div',
        { class: 'torv-pz-fasor' },
        el(
          'div',
          null,
          el('span', { class: 'torv-pz-que' }, 'Polar'),
          fila(mod, unidades[0].el, '∠', ang, '°'),
          el('span', { class: 'torv-pz-que' }, 'Rectangular'),
          fila(re, '+ j', im, unidades[1].el),
        ),
        dibujo.el,
      ),
      deUnidad.el,
    ),
    alDia(e: Estado) {
      const cajas = [mod, ang, re, im];
      if (!e.vivo && !cajas.includes(document.activeElement as HTMLInputElement)) {
        const d = f.descompone(e.p.valor);
        if (d.ok) Object.assign(ajustes, { prefijo: d.prefijo, unidad: d.unidad || ajustes.unidad });
        llenaDe(e.leido?.valor ?? null);
      }
      for (const s of [...unidades, deUnidad, dibujo]) s.alDia(e);
    },
  };
}
