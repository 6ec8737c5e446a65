import type { RespuestaSimbolica } from '../../../../core/ajenos';
import { tex } from '../../../../kits/tipografia';

/** Typesets an answer; without LaTeX the element is left empty. */
export function renderLatex(
  el: HTMLElement | null | undefined,
  latex: string | null | undefined,
  display = false,
): void {
  if (!el) return;
  if (latex) tex(el, latex, { display });
  else el.textContent = '';
}

/** Shows an answer in a region that has no way of its own to do it. */
export function pintaPorDefecto(region: { body: HTMLElement | null }, r: RespuestaSimbolica): void {
  const { body } = region;
  if (!body) return;
  let caja = body.querySelector<HTMLElement>(':scope > .torv-symbolic');
  if (!caja) {
    caja = body.ownerDocument.createElement('div');
    caja.className = 'torv-symbolic';
    body.append(caja);
  }
  const error = r.pending || r.ok ? '' : r.error;
  caja.classList.toggle('torv-symbolic--pending', !!r.pending);
  caja.classList.toggle('torv-symbolic--error', !!error);
  caja.title = error;
  if (!r.pending && r.ok) {
    const respuesta = body.ownerDocument.createElement('span');
    respuesta.className = 'torv-symbolic-latex';
    caja.replaceChildren(respuesta);
    renderLatex(respuesta, r.latex);
  } else caja.textContent = r.pending ? r.msg || 'cargando el motor simbólico…' : error;
}
