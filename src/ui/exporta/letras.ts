import { archivoDe, type Cara } from '../../datos/letras-disco';
import { desdeDisco, gemelo } from '../../kits/gemelo';
import { comoDatos } from '../../math/documentos/imagen/lienzo';

const sinComillas = (familia: string): string => familia.replace(/["']/g, '');

/** What tells a face from the others. */
type Corte = Omit<Cara, 'src'>;

const corteDe = ({ style }: CSSFontFaceRule): Corte => {
  const dato = (propiedad: string): string => style.getPropertyValue(propiedad);
  return {
    familia: sinComillas(dato('font-family')),
    peso: dato('font-weight') || '400',
    postura: dato('font-style') || 'normal',
    rango: dato('unicode-range'),
  };
};

/** The first file of a face: its own address, or that of its style sheet, tells from where. */
async function lee(regla: CSSFontFaceRule): Promise<Cara | null> {
  const url = /url\("?([^")]+)/.exec(regla.style.getPropertyValue('src'))?.[1];
  if (!url) return null;
  const respuesta = await fetch(new URL(url, regla.parentStyleSheet?.href ?? document.baseURI));
  return respuesta.ok ? { ...corteDe(regla), src: await comoDatos(await respuesta.blob()) } : null;
}

/** The typesetter's own stand in a layer. */
const deLetras = (estas: CSSRuleList): CSSFontFaceRule[] =>
  [...estas].flatMap((regla) => {
    if (regla instanceof CSSFontFaceRule) return regla;
    return regla instanceof CSSGroupingRule ? deLetras(regla.cssRules) : [];
  });

const reglas = (): CSSFontFaceRule[] =>
  [...document.styleSheets]
    // a browser's extension may bring others, which nobody may read
    .filter(({ href }) => !href || new URL(href).origin === location.origin)
    .flatMap(({ cssRules }) => deLetras(cssRules));

/**
 * The faces of some families with their files inside, for what is looked at elsewhere: all of them, or those that serve.
 * Those that cannot be read are left out.
 */
async function caras(familias: readonly string[], sirve: (corte: Corte) => boolean = () => true): Promise<Cara[]> {
  const leidas = desdeDisco()
    ? familias.map(async (f) => JSON.parse(await gemelo(new URL(archivoDe(f), document.baseURI).href)) as Cara[])
    : reglas()
        .filter((regla) => familias.includes(corteDe(regla).familia) && sirve(corteDe(regla)))
        .map(async (regla) => [await lee(regla)]);
  const hechas = await Promise.allSettled<(Cara | null)[]>(leidas);
  return hechas
    .flatMap((h) => (h.status === 'fulfilled' ? h.value : []))
    .filter((cara) => cara !== null)
    .filter(sirve);
}

const regla = ({ familia, peso, postura, rango, src }: Cara): string =>
  `@font-face{font-family:"${familia}";font-weight:${peso};font-style:${postura};src:url(${src}) format("woff2")${rango && `;unicode-range:${rango}`}}\n`;

/** Style sheets, their rules and the fonts made of them write the same in different ways. */
const sena = ({ familia, peso, postura, rango }: Corte): string => {
  const letras = (rango || 'U+0-10FFFF').replace(/\s|(?<=[+-])0+(?=[\da-f])/gi, '').toUpperCase();
  return [familia, peso.replace('normal', '400').replace('bold', '700'), postura, letras].join();
};

/** Who draws a picture of the page draws icons by itself. */
const DE_ICONOS = /^Font Awesome/;

/**
 * The fonts that the page shows, for a picture of it: their rules, and the families that are whole. Who draws one cannot read
 * them from disk, nor waits for them on a busy machine.
 */
export async function letrasALaVista(): Promise<{ reglas: string; familias: string[] }> {
  // what shows only now asks for its letters once it is laid out
  document.body.getBoundingClientRect();
  await document.fonts.ready;
  const usadas = new Map<string, string>();
  for (const { family, weight: peso, style: postura, unicodeRange: rango, status } of document.fonts) {
    const familia = sinComillas(family);
    if (status === 'loaded' && !DE_ICONOS.test(familia)) usadas.set(sena({ familia, peso, postura, rango }), familia);
  }
  const suyas = await caras([...new Set(usadas.values())], (corte) => usadas.has(sena(corte)));
  for (const cara of suyas) usadas.delete(sena(cara));
  const faltan = new Set(usadas.values());
  const familias = new Set(suyas.map(({ familia }) => familia));
  return { reglas: suyas.map(regla).join(''), familias: [...familias].filter((f) => !faltan.has(f)) };
}

/** A page of text with the fonts that its words were given, so that they show on any machine. */
export async function conLetras(html: string): Promise<string> {
  const familias = Array.from(html.matchAll(/--letra-[\w-]+:"([^"]+)"/g), ([, familia]) => familia!);
  if (familias.length === 0) return html;
  const suyas = await caras(familias);
  return html.replace('</style>', () => `${suyas.map(regla).join('')}</style>`);
}
