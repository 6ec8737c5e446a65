import { el } from '../../../kits/dom';
import { alSoltar } from '../../../kits/gestos';
import { Vectores3D } from '../../../math/vectores/3d';
import type { Vector } from '../../../math/vectores/base/modelo';
import { cartesianas, deCosenos, directores, esfericas } from '../../../math/vectores/tabla/angulos';
import { leeAngulo, leeNumero } from '../../../math/vectores/tabla/lee';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { casilla, llena } from '../../base/tarjeta';
import { type CampoNumero, campoNumero, fila } from '../ficha/campos';
import { type AlValor, exige, type FilasValor, type FilaValor } from '../ficha/valor';

/** What a box says; what nobody has typed in counts with all its digits. */
function lee<R extends { ok: boolean }>(
  campo: CampoNumero,
  que: string,
  lector: (t: string) => R,
  valor: (r: R) => number,
): number {
  const exacto = campo.exacto();
  if (exacto !== null) return exacto;
  const r = lector(campo.el.value);
  if (!r.ok) throw new Error(`${que}: ${(r as unknown as { error: string }).error}`);
  return valor(r);
}
const numero = (c: CampoNumero, que: string): number => lee(c, que, leeNumero, (r) => (r.ok ? r.valor : 0));
const angulo = (c: CampoNumero, que: string): number => lee(c, que, leeAngulo, (r) => (r.ok ? r.grados : 0));

const PASOS: FilasValor['pasos'] = {
  polar: 'El vector por su módulo y su dirección',
  cosenos: 'El vector por sus cosenos directores',
};

/**
 * The ways in which a vector of space is written: what is typed in one fills the rest. `paso`: what its tip snaps to, by
 * the slider as by hand.
 */
export function filasEnEspacio(v: Vector, al: AlValor, paso: () => number): FilasValor {
  const de = (f: FilaValor) => ({
    alEscribir: () => al.vive(f),
    alConfirmar: () => al.confirma(f),
    alDejar: () => al.deja(),
  });
  const campo = (f: FilaValor, clave: string, etiqueta: string): CampoNumero =>
    campoNumero({ clave, etiqueta, ...de(f) });
  const placeholder = '[1, 2, 3] N   ·   3î + 2k̂   ·   ⟨1, 0, −2⟩ m';
  const etiqueta = 'El vector, como lo escribiría en el cuaderno';
  const texto = casilla({ clave: 'texto', etiqueta, placeholder, texto: '', ...de('texto') });
  // The form in which new components are written.
  let escrito = v.valor;
  const ponTexto = (t: string, vivo = false): void => {
    if (!vivo) escrito = t;
    llena(texto, t);
  };
  if (v.deHoja) return { el: fila('De la hoja', texto), textoDe: () => texto.value, llena() {}, ponTexto };

  const comps = ['x', 'y', 'z'].map((eje) => campo('cart', eje, `Componente ${eje}`));
  const u = casilla({ clave: 'u', etiqueta: 'Unidad', placeholder: 'unidad', texto: '', ...de('cart') });
  u.classList.add('es-corto');
  const m = campo('polar', 'm', 'Módulo');
  const theta = campo('polar', 'th', 'θ: en el plano xy, desde +x');
  const phi = campo('polar', 'ph', 'φ: desde +z');
  const cosenos = [...'αβγ'].map((letra, i) => campo('cosenos', `c${'abg'[i]}`, `cos ${letra}`));
  const zVale = el('span', { class: 'torv-vf-nota' });
  const altura = el('input', {
    type: 'range',
    'aria-label': 'Altura z de la punta',
    dataset: { clave: 'zr' },
    oninput() {
      comps[2]!.el.value = T.coma(Number(altura.value), 4);
      al.vive('cart');
    },
  });
  alSoltar(altura, () => al.confirma('cart'));
  let unidad = '';
  const enTexto = (cs: readonly number[], un: string): string => Vectores3D.reescribe(escrito, cs, un);

  const TEXTO: Partial<Record<FilaValor, () => string>> = {
    texto: () => texto.value,
    cart() {
      const cs = comps.map((c) => c.valor());
      exige(
        !cs.some(Number.isNaN),
        'Escriba tres números en x, y, z (con coma o punto decimal). Para usar variables de la hoja, use «Como texto».',
      );
      const suya = T.unidadValida(u.value);
      if (!suya.ok) throw new Error(suya.error);
      return enTexto(cs, suya.unidad);
    },
    polar() {
      const r = numero(m, 'Módulo');
      exige(r >= 0, 'El módulo no puede ser negativo.');
      const p = angulo(phi, 'φ');
      exige(p >= 0 && p <= 180, 'φ se mide desde +z y va de 0° a 180°.');
      // Upright vectors have no θ: whatever stands there does.
      const vertical = Math.abs(Math.sin((p * Math.PI) / 180)) < 1e-12;
      return enTexto(cartesianas(r, vertical ? 0 : angulo(theta, 'θ'), p), unidad);
    },
    cosenos() {
      const r = numero(m, 'Módulo');
      exige(r >= 0, 'El módulo no puede ser negativo.');
      const d = deCosenos(
        r,
        cosenos.map((c) => numero(c, 'Cosenos')),
      );
      if (!d.ok) throw new Error(d.error);
      return enTexto(d.comps, unidad);
    },
  };
  return {
    el: el(
      'div',
      { class: 'torv-vf-espacio' },
      fila('Como texto', texto),
      fila(
        'Componentes',
        comps.flatMap((c, i) => (i ? [' ; ', c.el] : [c.el])),
        u,
      ),
      fila('Altura', altura, zVale),
      fila('Módulo', m.el, 'θ', theta.el, 'φ', phi.el),
      fila(
        'Cosenos',
        cosenos.flatMap((c, i) => [`${'αβγ'[i]}`, c.el]),
      ),
    ),
    textoDe: (f) => TEXTO[f]!(),
    ponTexto,
    pasos: PASOS,
    llena(r, salvo) {
      if (!r.ok) return;
      const [z = 0, mayor] = [r.comps[2], Math.max(...r.comps.map(Math.abs))];
      unidad = r.unidad;
      if (salvo !== 'cart') {
        for (const [i, c] of comps.entries()) c.pon(r.comps[i] ?? 0, 4);
        llena(u, r.unidad);
      }
      if (altura !== document.activeElement) {
        const tope = Math.max(5, Math.ceil(2 * mayor));
        Object.assign(altura, { min: -tope, max: tope, step: paso() });
        altura.value = String(z);
      }
      zVale.textContent = `z = ${T.coma(z, 4)}${r.unidad ? ` ${r.unidad}` : ''}`;
      const e = esfericas(r.comps);
      if (salvo !== 'polar') {
        if (salvo !== 'cosenos') m.pon(e.r, 4);
        theta.pon(e.theta, 2);
        phi.pon(e.phi, 2);
      }
      const cos = directores(r.comps)?.cosenos;
      if (salvo !== 'cosenos') for (const [i, c] of cosenos.entries()) c.pon(cos?.[i] ?? null, 4);
    },
  };
}
