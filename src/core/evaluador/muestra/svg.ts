import { escapaXml } from '../../comun/texto';

type Atributos = Readonly<Record<string, string | number>>;

const atributos = (a: Atributos): string =>
  Object.entries(a)
    .map(([n, v]) => ` ${n}="${escapaXml(String(v))}"`)
    .join('');

/** An element whose content is markup made here. */
export const elemento = (nombre: string, a: Atributos, dentro = ''): string =>
  `<${nombre}${atributos(a)}>${dentro}</${nombre}>`;

/** A text at a point; `centrado` takes the point as its middle. */
export const rotulo = (
  clase: string,
  x: number | string,
  y: number | string,
  texto: string,
  centrado = false,
): string => elemento('text', { class: clase, x, y, ...(centrado && { 'text-anchor': 'middle' }) }, escapaXml(texto));

export const imagen = (clase: string, ancho: number, alto: number, nombre: string, dentro: string): string =>
  elemento(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      viewBox: `0 0 ${ancho} ${alto}`,
      width: ancho,
      height: alto,
      class: clase,
      role: 'img',
      'aria-label': nombre,
    },
    dentro,
  );
