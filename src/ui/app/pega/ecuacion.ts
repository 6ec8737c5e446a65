import { pide } from '../../../torv';

/** The one equation that some HTML holds, as the sheet writes it; null when there is none, or several. */
export async function unaEcuacion(html: string): Promise<string | null> {
  const { prepara } = await pide('PegadoAjeno');
  const { body } = new DOMParser().parseFromString(prepara(html, { decimal: '.' }).html, 'text/html');
  const [una, ...mas] = body.querySelectorAll<HTMLElement>('.torv-tex');
  return mas.length === 0 ? (una?.dataset.latex ?? null) : null;
}
