import { afterEach, expect, test } from 'vitest';
import { CUELGA, cambiaDeSitio, dejaLejos, ocultaLejos } from './lejos';
import './marco.css';

afterEach(() => document.body.replaceChildren());

const fotograma = () => new Promise((listo) => requestAnimationFrame(() => requestAnimationFrame(listo)));

test('only what is far from the view is left out, and a jump, a move or a picture of the sheet brings it back at once', async () => {
  document.body.innerHTML = `<div class="torv-canvas" style="position:relative;width:300px;height:200px;overflow:auto">
    <div class="torv-zoom-box" style="height:5000px"></div></div>`;
  const hoja = document.querySelector<HTMLElement>('.torv-canvas')!;
  const pon = (y: number): HTMLElement => {
    const el = document.createElement('div');
    el.textContent = `en ${y}`;
    el.style.cssText = `position:absolute;top:${y}px;height:30px`;
    hoja.append(el);
    ocultaLejos(el);
    return el;
  };
  const [arriba, abajo] = [pon(10), pon(3000)];
  const sinPintar = () => [arriba, abajo].map((el) => getComputedStyle(el).clipPath !== 'none');
  await fotograma();
  expect([sinPintar(), abajo.offsetHeight]).toEqual([[false, true], 30]);

  document.body.classList.add('torv-calco');
  expect(sinPintar()).toEqual([false, false]);
  document.body.classList.remove('torv-calco');
  // its open steps may reach into the view
  abajo.classList.add(CUELGA);
  expect(sinPintar()).toEqual([false, false]);
  abajo.classList.remove(CUELGA);

  hoja.scrollTop = 2950;
  // the scroll is told before the frame is painted
  await new Promise((listo) => requestAnimationFrame(listo));
  expect(sinPintar()).toEqual([true, false]);

  arriba.style.top = '3050px';
  cambiaDeSitio(arriba);
  expect(sinPintar()).toEqual([false, false]);
  dejaLejos(arriba);
});
