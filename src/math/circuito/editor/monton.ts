/** A queue by priority; what has the same leaves in the order in which it came. */
export class Monton {
  private readonly v: number[] = [];
  private readonly f: number[] = [];
  private readonly n: number[] = [];
  private puestos = 0;

  get tam(): number {
    return this.v.length;
  }

  private antes(i: number, j: number): boolean {
    return this.f[i]! < this.f[j]! || (this.f[i] === this.f[j] && this.n[i]! < this.n[j]!);
  }

  private cambia(i: number, j: number): void {
    const [v, f, n] = [this.v[i]!, this.f[i]!, this.n[i]!];
    this.v[i] = this.v[j]!;
    this.f[i] = this.f[j]!;
    this.n[i] = this.n[j]!;
    this.v[j] = v;
    this.f[j] = f;
    this.n[j] = n;
  }

  mete(v: number, f: number): void {
    let i = this.v.length;
    this.v.push(v);
    this.f.push(f);
    this.n.push(this.puestos++);
    for (let padre = (i - 1) >> 1; i > 0 && this.antes(i, padre); i = padre, padre = (i - 1) >> 1)
      this.cambia(i, padre);
  }

  /** The priority of the one that left last. */
  prioridad = 0;

  /** Takes out the first one; undefined when there is none. */
  saca(): number | undefined {
    if (this.v.length === 0) return undefined;
    this.cambia(0, this.v.length - 1);
    const primero = this.v.pop()!;
    this.prioridad = this.f.pop()!;
    this.n.pop();
    for (let i = 0; ; ) {
      let menor = i;
      for (let hijo = 2 * i + 1; hijo <= 2 * i + 2; hijo++)
        if (hijo < this.tam && this.antes(hijo, menor)) menor = hijo;
      if (menor === i) return primero;
      this.cambia(i, menor);
      i = menor;
    }
  }
}
