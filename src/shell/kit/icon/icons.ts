import {
  ArrowRight,
  Camera,
  Check,
  Eye,
  EyeOff,
  Globe,
  type IconNode,
  LogOut,
  Mic,
  TriangleAlert,
  User,
  Volume2,
  X,
} from 'lucide';

/** The icons the shell uses, by what they mean here. Only these are shipped: add yours. */
export const icons = {
  camera: Camera,
  check: Check,
  close: X,
  go: ArrowRight,
  hide: EyeOff,
  language: Globe,
  leave: LogOut,
  microphone: Mic,
  see: Eye,
  speaker: Volume2,
  user: User,
  warning: TriangleAlert,
} satisfies Record<string, IconNode>;

export type IconName = keyof typeof icons;
