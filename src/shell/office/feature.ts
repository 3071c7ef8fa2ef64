import type { Feature } from '../host/feature';

/** The way from a company's room to its office, for those who look after the room. */
export const office: Feature = {
  tool: {
    icon: 'building',
    text: 'BAR_OFFICE',
    isFar: true,
    offeredTo: ({ state }) => state.admin && Boolean(state.room?.company),
    use: ({ go, state }) => go.link(`/office?id=${encodeURIComponent(String(state.room?.company))}`),
  },
};
