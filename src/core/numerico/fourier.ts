/** The discrete Fourier transform in place: Σ (re + i·im)·e^(−2πi·jk/N), for a length N that is a power of two. */
export function transforma(re: Float64Array, im: Float64Array): void {
  const N = re.length;
  // j is i with its bits reversed, counted up from the top bit: for N = 8 it runs 4, 2, 6, 1, 5,
  // 3, 7.
  for (let i = 1, j = 0; i < N; i++) {
    let bit = N >> 1;
    for (; j & bit; bit >>= 1) j ^= bit;
    j ^= bit;
    // Without this test the second visit to a pair would undo its swap.
    if (i < j) {
      [re[i], re[j]] = [re[j]!, re[i]!];
      [im[i], im[j]] = [im[j]!, im[i]!];
    }
  }
  const cos = Float64Array.from({ length: N / 2 }, (_, k) => Math.cos((2 * Math.PI * k) / N));
  const sen = Float64Array.from({ length: N / 2 }, (_, k) => -Math.sin((2 * Math.PI * k) / N));
  for (let medio = 1; medio < N; medio *= 2) {
    // For N = 8 and medio = 2 the step is 2, so k = 0, 1 reads table entries 0 and 2.
    const salto = N / (2 * medio);
    for (let desde = 0; desde < N; desde += 2 * medio) {
      for (let k = 0; k < medio; k++) {
        const [a, b] = [desde + k, desde + k + medio];
        const [c, s] = [cos[k * salto]!, sen[k * salto]!];
        const x = re[b]! * c - im[b]! * s;
        const y = re[b]! * s + im[b]! * c;
        re[b] = re[a]! - x;
        im[b] = im[a]! - y;
        re[a]! += x;
        im[a]! += y;
      }
    }
  }
}
