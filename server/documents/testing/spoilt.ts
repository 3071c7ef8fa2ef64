/** What other programs may put in any place. */
const oddities: readonly unknown[] = [null, 7, 'x', true, [], [null], {}, { toString: 1 }, [[[]]]];

/** The question with each of its parts in turn replaced. */
export function* spoilt(part: unknown, put = (odd: unknown) => odd): Generator {
  for (const odd of oddities) yield put(odd);
  if (typeof part !== 'object' || part === null) return;
  for (const [name, inner] of Object.entries(part))
    yield* spoilt(inner, (odd) =>
      put(Array.isArray(part) ? part.with(Number(name), odd) : { ...part, [name]: odd }),
    );
}
