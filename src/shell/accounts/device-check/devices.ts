export interface Device {
  value: string;
  label: string;
}

export interface Devices {
  microphones: Device[];
  cameras: Device[];
}

/** The lists to choose from. Before the user allows access the browser gives no names: then they are numbered. */
export function deviceLists(devices: Pick<MediaDeviceInfo, 'kind' | 'deviceId' | 'label'>[]): Devices {
  const list = (kind: MediaDeviceKind, name: string): Device[] =>
    devices
      .filter((device) => device.kind === kind)
      .map(({ deviceId, label }, index) => ({ value: deviceId, label: label || `${name} ${index + 1}` }));
  return { microphones: list('audioinput', 'microphone'), cameras: list('videoinput', 'camera') };
}

/** Why camera and microphone give nothing, as far as the user can do something about it. */
export type DeviceFault = 'denied' | 'missing' | 'busy';

export function deviceFault(error: unknown): DeviceFault {
  const name = (error as { name?: string } | undefined)?.name;
  if (name === 'NotAllowedError' || name === 'SecurityError') return 'denied';
  return name === 'NotFoundError' || name === 'OverconstrainedError' ? 'missing' : 'busy';
}
