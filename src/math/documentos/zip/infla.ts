/** Handed over in one piece, hostile data grow to hundreds of MB before the first of it can be counted. */
const TROZO = 16_384;

function junta(trozos: readonly Uint8Array[], largo: number): Uint8Array {
  const todo = new Uint8Array(largo);
  let i = 0;
  for (const trozo of trozos) {
    todo.set(trozo, i);
    i += trozo.length;
  }
  return todo;
}

/**
 * Decompresses a raw DEFLATE stream of at most so many bytes, and stops as soon as there are more. The two sentences tell
 * the user what is wrong with it.
 */
export async function infla(
  datos: Uint8Array,
  tope: number,
  { danado, grande }: { danado: string; grande: string },
): Promise<Uint8Array> {
  if (typeof DecompressionStream === 'undefined') {
    throw new Error('Este navegador no sabe descomprimir: actualízalo.');
  }
  let i = 0;
  const entrada = new ReadableStream<BufferSource>(
    {
      pull(control) {
        if (i >= datos.length) control.close();
        else control.enqueue(datos.slice(i, (i += TROZO)));
      },
    },
    { highWaterMark: 0 },
  );
  const lector = entrada.pipeThrough(new DecompressionStream('deflate-raw')).getReader();
  const trozos: Uint8Array[] = [];
  let largo = 0;
  for (;;) {
    const { done, value } = await lector.read().catch((cause) => {
      throw new Error(danado, { cause });
    });
    if (done) return junta(trozos, largo);
    largo += value.length;
    if (largo > tope) {
      void lector.cancel().catch(() => undefined);
      throw new Error(grande);
    }
    trozos.push(value);
  }
}
