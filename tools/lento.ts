// With LENTO=4 the browser of the tests works as on a machine four times as slow.
import { beforeAll } from 'vitest';
import { cdp } from 'vitest/browser';

const rate = Number(import.meta.env.LENTO);
if (rate > 1) beforeAll(() => cdp().send('Emulation.setCPUThrottlingRate', { rate }));
