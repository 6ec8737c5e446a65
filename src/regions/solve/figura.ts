/** What a drawing may hold: shapes, texts and how they are drawn. No style, link, image, foreign object or handler. */
const FORMAS = new Set(
  'svg g path line polyline polygon rect circle ellipse text tspan title desc defs marker clipPath'.split(' '),
);
const ATRIBUTOS = new Set(
  (
    'xmlns viewBox width height role aria-label x y x1 y1 x2 y2 dx dy cx cy r rx ry d points transform fill fill-opacity ' +
    'fill-rule stroke stroke-width stroke-opacity stroke-dasharray stroke-linejoin stroke-linecap opacity font-size ' +
    'font-weight font-style text-anchor dominant-baseline markerWidth markerHeight refX refY orient preserveAspectRatio'
  ).split(' '),
);
/** A reference leads out of the drawing, or to another one of the sheet. */
const REFERENCIA = /url\s*\(|javascript:/i;

function copia(de: Element, documento: Document): SVGElement | null {
  if (!FORMAS.has(de.localName) || de.namespaceURI !== 'http://www.w3.org/2000/svg') return null;
  const nuevo = documento.createElementNS('http://www.w3.org/2000/svg', de.localName);
  for (const { name, value } of de.attributes) {
    if (ATRIBUTOS.has(name) && name !== 'xmlns' && !REFERENCIA.test(value)) nuevo.setAttribute(name, value);
  }
  for (const hijo of de.childNodes) {
    if (hijo instanceof Element) nuevo.append(copia(hijo, documento) ?? '');
    else if (hijo.nodeType === Node.TEXT_NODE) nuevo.append(hijo.textContent ?? '');
  }
  return nuevo;
}

/** A drawing that came as text, made anew out of the shapes that are known. Null when it is none. */
export function figura(svg: string): SVGElement | null {
  const leido = new DOMParser().parseFromString(svg, 'image/svg+xml').documentElement;
  return leido.localName === 'svg' ? copia(leido, document) : null;
}
