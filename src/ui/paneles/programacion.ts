import { conModulo } from '../../core/modulos';
import type { ApiPanel } from '../../core/paneles';
import type { Fragmento, GrupoFragmentos } from '../../datos/fragmentos';
import { el, pela, vacio } from '../../kits/dom';
import { familiaPerezosa } from './secciones';

const TAMANO = { w: 460, h: 240 };

const carta = (api: ApiPanel, { nombre, pista, codigo }: Fragmento): HTMLElement =>
  el(
    'button',
    {
      type: 'button',
      class: 'torv-formula es-codigo',
      'aria-label': `Insertar la celda de código ${nombre}`,
      dataset: { tip: `${nombre}\n${pista}\nEntra como región de código Python, lista para ejecutar (Ctrl+Intro).` },
      onclick: () => void api.region('code', { code: codigo, lang: 'python', ...TAMANO }),
    },
    el('b', null, nombre),
    el('small', null, pista),
  );

/** The panel «Programación»: Python programs that become cells. They come with the first look at it. */
export function pintaProgramacion(host: HTMLElement, api: ApiPanel): void {
  conModulo('FRAGMENTOS', (grupos) => {
    host.replaceChildren();
    pinta(host, api, grupos);
  });
}

function pinta(host: HTMLElement, api: ApiPanel, grupos: readonly GrupoFragmentos[]): void {
  const q = pela(api.consulta());
  let hay = false;
  for (const { t, items } of grupos) {
    const hallados = items.filter((f) => pela(`${f.nombre} ${t} ${f.pista} ${f.codigo}`).includes(q));
    if (hallados.length === 0) continue;
    familiaPerezosa(host, t, null, hallados.length, Boolean(q) || !hay, (body) =>
      body.append(...hallados.map((f) => carta(api, f))),
    );
    hay = true;
  }
  if (!hay) vacio(host, `Ningún fragmento coincide con «${api.consulta()}».`);
}
