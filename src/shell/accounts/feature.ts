import type { Feature } from '../host/feature';

/** Whoever isn't heard or seen finds out why without leaving the world. */
export const accounts: Feature = {
  tool: {
    icon: 'microphone',
    text: 'BAR_CHECK',
    opens: 'checkVideoModal',
    isFar: true,
    offeredTo: ({ view }) => !view.alone(),
    use: ({ open }) => void open.open('checkVideoModal'),
  },
};
