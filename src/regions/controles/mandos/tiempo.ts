import { coma } from '../../../core/comun/texto';
import { acota } from '../../../kits/comun';
import { el } from '../../../kits/dom';
import { alSoltar } from '../../../kits/gestos';
import { VELOCIDADES } from '../../../math/controles/clases';
import { decimalesDe, limpia, num } from '../../../math/controles/numeros';
import { instanteVisto } from '../../../math/controles/tiempo';
import type { ConTiempo } from '../../../math/controles/tipos';
import { icono } from '../../base/piezas';
import { cifra } from './cifra';
import { aislaTeclas, conUnidad, flex, linea, quien, rotulo } from './piezas';
import type { PintorMando } from './tipos';

export const tiempo: PintorMando<ConTiempo> = (ctx, it, i, fila) => {
  const q = quien(it);
  const dec = decimalesDe(it.paso);
  const lectura = el('span', { class: 'torv-ct-lect', 'aria-live': 'off' });
  const dibujoPlay = icono('fa-solid fa-play');
  const play = el(
    'button',
    { type: 'button', class: 'torv-btn torv-ct-play', onclick: () => ctx.reproduce(it) },
    dibujoPlay,
  );
  const boton = (clase: string, aria: string, title: string, run: () => void): HTMLButtonElement =>
    el(
      'button',
      { type: 'button', class: 'torv-btn torv-ct-rbtn', 'aria-label': aria, title, onclick: run },
      icono(clase),
    );
  const bucle = boton(
    'fa-solid fa-repeat',
    'Repetir en bucle',
    'Al llegar al final: volver a empezar (encendido) o parar (apagado)',
    () => {
      it.alFinal = it.alFinal === 'bucle' ? 'parar' : 'bucle';
      pon();
      ctx.confirmar(it.alFinal === 'bucle' ? 'Reproducir en bucle' : 'Parar al final');
    },
  );
  bucle.classList.add('torv-ct-bucle');
  const velocidad = aislaTeclas(
    el(
      'select',
      {
        class: 'torv-ct-sel torv-ct-vel',
        'aria-label': 'Velocidad',
        title: `Velocidad: 1× es el tiempo real (un segundo de «${q}» por segundo)`,
        onchange() {
          const v = Number(velocidad.value);
          it.velocidad = VELOCIDADES.includes(v) ? v : 1;
          ctx.confirmar('Velocidad del reproductor');
        },
      },
      VELOCIDADES.map((v) => el('option', { value: String(v) }, `${coma(String(v))}×`)),
    ),
  );
  const barra = aislaTeclas(
    el('input', {
      type: 'range',
      class: 'torv-ct-rng torv-ct-barra',
      min: it.min,
      max: it.max,
      step: 'any',
      'aria-label': `Barra de tiempo de «${q}»`,
    }),
  );
  const muestra = (): void => {
    barra.value = String(it.valor);
    barra.style.setProperty('--lleno', `${(100 * (it.valor - it.min)) / (it.max - it.min)}%`);
    lectura.textContent = conUnidad(`${q} = ${coma(it.valor.toFixed(dec))}`, it);
  };
  const instante = cifra(ctx, {
    aria: `Instante «${q}» (se puede escribir)`,
    nombre: q,
    etiqueta: 'Ir a un instante',
    lee: () => it.valor,
    pon(v) {
      it.valor = v;
      muestra();
    },
    topes: () => [it.min, it.max],
    paso: () => it.paso,
    texto: () => limpia(instanteVisto(it)),
  });
  barra.addEventListener('input', () => {
    it.valor = acota(num(barra.value, it.valor), it.min, it.max);
    muestra();
    instante.muestra();
    ctx.vivo();
  });
  alSoltar(barra, () => {
    if (!ctx.reproduciendo(it)) ctx.confirmar(`Mover «${q}»`);
  });
  let andaba: boolean | null = null;
  const pon = (): void => {
    muestra();
    instante.muestra();
    const anda = ctx.reproduciendo(it);
    if (anda !== andaba) {
      andaba = anda;
      dibujoPlay.className = `fa-solid ${anda ? 'fa-pause' : 'fa-play'}`;
      play.setAttribute('aria-label', anda ? 'Pausar' : 'Reproducir');
      play.setAttribute('aria-pressed', String(anda));
      play.title = anda ? 'Pausar' : `Reproducir (hace correr «${q}»)`;
      play.classList.toggle('torv-on', anda);
      fila.classList.toggle('is-juega', anda);
    }
    if (Number(velocidad.value) !== it.velocidad) velocidad.value = String(it.velocidad);
    const repite = String(it.alFinal === 'bucle');
    if (bucle.getAttribute('aria-pressed') === repite) return;
    bucle.setAttribute('aria-pressed', repite);
    bucle.classList.toggle('torv-on', repite === 'true');
  };
  fila.classList.add('is-2f', 'is-ancho', 'is-tiempo');
  fila.append(
    linea('torv-ct-f1', rotulo(it), flex(), lectura),
    linea(
      'torv-ct-f2 torv-ct-repro',
      play,
      boton('fa-solid fa-backward-step', 'Volver al principio', `Volver al principio (${q} = ${limpia(it.min)})`, () =>
        ctx.reiniciaTiempo(it),
      ),
      boton('fa-solid fa-caret-left', 'Un paso atrás', `Un paso atrás (−${limpia(it.paso)})`, () =>
        ctx.pasoTiempo(it, -1),
      ),
      boton('fa-solid fa-forward-step', 'Un paso adelante', `Un paso adelante (+${limpia(it.paso)})`, () =>
        ctx.pasoTiempo(it, 1),
      ),
      velocidad,
      bucle,
    ),
    linea('torv-ct-f2', barra, instante.el, it.unidad ? ctx.uniBtn(it, i) : null),
  );
  pon();
  return pon;
};
