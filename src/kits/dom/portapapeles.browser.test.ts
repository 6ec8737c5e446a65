import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { copiaTexto, el } from '.';

afterEach(() => {
  vi.restoreAllMocks();
  document.body.replaceChildren();
});

test('where the clipboard is refused, what goes beside the text is copied too', async () => {
  vi.spyOn(navigator.clipboard, 'write').mockRejectedValue(new Error('no'));
  const html = '<div data-x="1">a &lt; b</div>';
  let copiado: Promise<boolean> | undefined;
  const boton = el('button', { onclick: () => (copiado = copiaTexto('a < b', html)) }, 'Copiar');
  const campo = el('textarea');
  document.body.append(boton, campo);
  await userEvent.click(boton);
  expect(await copiado).toBe(true);
  expect(document.activeElement).toBe(boton);

  const pegado = new Promise<string[]>((dice) =>
    campo.addEventListener('paste', ({ clipboardData }) =>
      dice([clipboardData!.getData('text/plain'), clipboardData!.getData('text/html')]),
    ),
  );
  campo.focus();
  await userEvent.keyboard('{Control>}v{/Control}');
  const [texto, junto] = await pegado;
  expect(texto).toBe('a < b');
  expect(junto).toContain(html);
});
