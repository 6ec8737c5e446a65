import { archivoDe, type Cara } from '../../datos/letras-disco';
import { desdeDisco, gemelo } from '../../kits/gemelo';
import { comoDatos } from '../../math/documentos/imagen/lienzo';

/** The first file of a face: its own address, or that of its style sheet, tells from where. */
async function lee({ style, parentStyleSheet }: CSSFontFaceRule): Promise<Cara | null> {
  const url = /url\("?([^")]+)/.exec(style.getPropertyValue('src'))?.[1];
  if (!url) return null;
  const respuesta = await fetch(new URL(url, parentStyleSheet?.href ?? document.baseURI));
  if (!respuesta.ok) return null;
  const dato = (propiedad: string): string => style.getPropertyValue(propiedad);
  return {
    familia: familiaDe(style),
    peso: dato('font-weight') || '400',
    postura: dato('font-style') || 'normal',
    rango: dato('unicode-range'),
    src: await comoDatos(await respuesta.blob()),
  };
}

const sinComillas = (familia: string): string => familia.replace(/["']/g, '');
const familiaDe = (estilo: CSSStyleDeclaration): string => sinComillas(estilo.getPropertyValue('font-family'));

const corte = (peso: string, postura: string): string =>
  `${peso.replace('normal', '400').replace('bold', '700')} ${postura}`;

const reglas = (): CSSFontFaceRule[] =>
  [...document.styleSheets]
    // a browser's extension may bring others, which nobody may read
    .filter(({ href }) => !href || new URL(href).origin === location.origin)
    .flatMap(({ cssRules }) => [...cssRules])
    .filter((regla): regla is CSSFontFaceRule => regla instanceof CSSFontFaceRule);

/** The faces of some families with their files inside, for what is looked at elsewhere. Those that cannot be read are left out. */
async function caras(familias: readonly string[]): Promise<Cara[]> {
  const leidas = desdeDisco()
    ? familias.map(async (f) => JSON.parse(await gemelo(new URL(archivoDe(f), document.baseURI).href)) as Cara[])
    : reglas()
        .filter(({ style }) => familias.includes(familiaDe(style)))
        .map(async (regla) => [await lee(regla)]);
  const hechas = await Promise.allSettled<(Cara | null)[]>(leidas);
  return hechas.flatMap((h) => (h.status === 'fulfilled' ? h.value : [])).filter((cara) => cara !== null);
}

const regla = ({ familia, peso, postura, rango, src }: Cara): string =>
  `@font-face{font-family:"${familia}";font-weight:${peso};font-style:${postura};src:url(${src}) format("woff2")${rango && `;unicode-range:${rango}`}}\n`;

/** The rules of the fonts that the page shows, for a picture of it: from disk who draws one cannot read them. */
export async function letrasDeDisco(): Promise<string> {
  if (!desdeDisco()) return '';
  const usadas = [...document.fonts].filter(({ status }) => status === 'loaded');
  const cortes = new Set(usadas.map(({ family, weight, style }) => `${sinComillas(family)} ${corte(weight, style)}`));
  const suyas = await caras([...new Set(usadas.map(({ family }) => sinComillas(family)))]);
  return suyas
    .filter(({ familia, peso, postura }) => cortes.has(`${familia} ${corte(peso, postura)}`))
    .map(regla)
    .join('');
}

/** A page of text with the fonts that its words were given, so that they show on any machine. */
export async function conLetras(html: string): Promise<string> {
  const familias = Array.from(html.matchAll(/--letra-[\w-]+:"([^"]+)"/g), ([, familia]) => familia!);
  if (familias.length === 0) return html;
  const suyas = await caras(familias);
  return html.replace('</style>', () => `${suyas.map(regla).join('')}</style>`);
}
