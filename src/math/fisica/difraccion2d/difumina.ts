/**
 * A Gaussian over one quarter of a picture whose other three are its mirror images. Beyond its edge a picture goes on as the
 * pixel there.
 */
export function difumina(canal: Float32Array, ancho: number, alto: number, sigma: number): Float32Array {
  const [w, h] = [Math.ceil(ancho / 2), Math.ceil(alto / 2)];
  const R = Math.max(1, Math.ceil(3 * sigma));
  const pesos = Float64Array.from({ length: 2 * R + 1 }, (_, k) => Math.exp(-((k - R) ** 2) / (2 * sigma * sigma)));
  const suma = pesos.reduce((s, p) => s + p, 0);
  const lee = (largo: number): Int32Array =>
    Int32Array.from({ length: Math.ceil(largo / 2) + 2 * R }, (_, k) => {
      const en = Math.min(largo - 1, Math.max(0, k - R));
      return Math.min(en, largo - 1 - en);
    });
  const pasa = (de: Float32Array, largo: number, paso: number, filas: number, salto: number): Float32Array => {
    const en = lee(largo);
    const a = new Float32Array(de.length);
    const n = en.length - 2 * R;
    for (let f = 0; f < filas; f++) {
      // most of a picture is dark, and what is far from the light stays so
      let [desde, hasta] = [0, n - 1];
      while (desde < n && !de[f * salto + desde * paso]) desde++;
      while (hasta > desde && !de[f * salto + hasta * paso]) hasta--;
      if (desde === n) continue;
      for (let i = Math.max(0, desde - R); i <= Math.min(n - 1, hasta + R); i++) {
        let s = 0;
        for (let k = 0; k <= 2 * R; k++) s += pesos[k]! * de[f * salto + en[i + k]! * paso]!;
        a[f * salto + i * paso] = s / suma;
      }
    }
    return a;
  };
  return pasa(pasa(canal, ancho, 1, h, w), alto, w, w, 1);
}
