/*
 * Manages the list of logos in the draft: adding from a file, placing, sizing and removing. Each
 * row is built from the logo as it is and writes back by its index, so the list is rebuilt
 * whenever logos come, go or move. Only a change of height leaves the rows standing, since
 * somebody is typing in one of them.
 */
import type { Logo, Lugar, Zona } from '../../../core/ajenos';
import { acota, motivoDe } from '../../../kits/comun';
import { el, eligeArchivo, icono } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { TORV } from '../../../torv';
import { reduceLogo, TIPOS_LOGO } from '../logo';
import { seccion, segmento } from './comun';
import type { Borrador, Seccion } from './estado';

const { TOPES } = EncabezadoPie;

/**
 * The values join band and zone with a hyphen, and a row splits them again at it.
 */
const SITIOS: readonly (readonly [valor: string, texto: string])[] = [
  ['enc-izq', 'Encabezado, izquierda'],
  ['enc-centro', 'Encabezado, centro'],
  ['enc-der', 'Encabezado, derecha'],
  ['pie-izq', 'Pie, izquierda'],
  ['pie-centro', 'Pie, centro'],
  ['pie-der', 'Pie, derecha'],
];

function fila(b: Borrador, logo: Logo, i: number, altos: Record<Lugar, number>): HTMLElement {
  const n = i + 1;
  const cambia = (parche: Partial<Logo>, alcance?: 'alto'): void =>
    b.pon({ logos: b.hf.logos.map((l, k) => (k === i ? { ...l, ...parche } : l)) }, alcance);
  const sitio = el(
    'select',
    {
      class: 'torv-campo',
      aria: { label: `Dónde va el logo ${n}` },
      value: `${logo.lugar}-${logo.zona}`,
      onchange: () => {
        // 'pie-der' becomes band 'pie' and zone 'der'. The rebuilt row then takes its greatest
        // height from the new band.
        const [lugar, zona] = sitio.value.split('-') as [Lugar, Zona];
        cambia({ lugar, zona });
      },
    },
    SITIOS.map(([value, texto]) => el('option', { value }, texto)),
  );
  const lado = segmento<Logo['lado']>(
    `Lado del logo ${n}`,
    [
      ['antes', 'Antes', 'Antes del texto'],
      ['despues', 'Después', 'Después del texto'],
    ],
    (valor) => cambia({ lado: valor }),
  );
  lado.pinta(logo.lado);
  // Leaves 4 px of the band free: a band of 60 px allows 56, unless the least height is greater.
  const max = Math.max(TOPES.alto.min, altos[logo.lugar] - 4);
  const alto = el('input', {
    type: 'number',
    class: 'torv-campo',
    min: TOPES.alto.min,
    max,
    step: 2,
    value: Math.min(logo.alto, max),
    aria: { label: `Alto del logo ${n} en píxeles` },
    oninput: () => {
      // An empty field gives NaN, which fails the comparison, and so does the first digit of a
      // height if it is below the minimum. The draft keeps its last height meanwhile.
      const v = Math.round(alto.valueAsNumber);
      if (v >= TOPES.alto.min) cambia({ alto: Math.min(v, TOPES.alto.max) }, 'alto');
    },
  });
  return el(
    'li',
    null,
    el('img', { src: logo.src, alt: `Logo ${n}` }),
    sitio,
    lado.el,
    el('label', { class: 'torv-hfm-alto' }, 'Alto', alto),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn is-sm is-danger',
        title: 'Quitar este logo',
        aria: { label: `Quitar el logo ${n}` },
        // By index and not by picture, because the same image may be there twice.
        onclick: () => b.pon({ logos: b.hf.logos.filter((_, k) => k !== i) }),
      },
      icono('fa-solid fa-trash-can'),
    ),
  );
}

export function logos(b: Borrador, altos: Record<Lugar, number>): Seccion {
  const anade = async (file: File): Promise<void> => {
    let src: string;
    try {
      // A file that cannot be reduced ends in a message, and the draft stays as it was.
      src = await reduceLogo(file);
    } catch (error) {
      TORV.App?.toast(motivoDe(error), { tipo: 'warn', ms: 5000 });
      return;
    }
    // Looked up after the await, so it sees the draft as it is now. The first logo goes to the
    // left of the header; once that zone is taken, further ones go to the right.
    const ocupada = b.hf.logos.some(({ lugar, zona }) => lugar === 'enc' && zona === 'izq');
    // A header of 100 px would give 92, which is cut to 40.
    const alto = acota(altos.enc - 8, TOPES.alto.min, 40);
    const logo = EncabezadoPie.logoLimpio({ src, lugar: 'enc', zona: ocupada ? 'der' : 'izq', alto, lado: 'antes' });
    // logoLimpio may give nothing. The limit is checked here too, since the draft can change while
    // the file is being read.
    if (logo && b.hf.logos.length < TOPES.logos) b.pon({ logos: [...b.hf.logos, logo] });
  };
  const boton = el(
    'button',
    { type: 'button', class: 'torv-btn', onclick: () => eligeArchivo(TIPOS_LOGO, anade) },
    icono('fa-solid fa-image'),
    'Añadir un logo…',
  );
  const lista = el('ul', { class: 'torv-hfm-logos' });
  return {
    el: seccion(
      'Logos',
      el(
        'p',
        { class: 'torv-hfm-nota' },
        `Hasta ${TOPES.logos}, en el encabezado o en el pie, a la izquierda, en el centro o a la derecha. PNG, JPEG, WebP, GIF o SVG.`,
      ),
      lista,
      boton,
    ),
    pinta(alcance) {
      // The button follows the count at every scope, while the rows are spared for 'alto'.
      const lleno = b.hf.logos.length >= TOPES.logos;
      boton.disabled = lleno;
      boton.title = lleno ? `Caben ${TOPES.logos} logos como mucho` : '';
      if (alcance !== 'alto') lista.replaceChildren(...b.hf.logos.map((logo, i) => fila(b, logo, i, altos)));
    },
  };
}
