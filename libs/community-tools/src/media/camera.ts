import { DestroyRef, Service, computed, inject, signal } from '@angular/core';
import { delay, getPlatform } from '@wv/core/util';
import { Subject } from 'rxjs';

export const CameraFacingModeEnum = { USER: 'user', ENVIRONMENT: 'environment' } as const;
export type CameraFacingModeEnum = (typeof CameraFacingModeEnum)[keyof typeof CameraFacingModeEnum];

const { USER, ENVIRONMENT } = CameraFacingModeEnum;

/** In ms: before the first try, since a camera that was in use a moment ago needs it, and before each further one. */
const WAITS = [200, 2000, 2000, 2000, 2000];
/** Some devices cannot give more at the moment. */
const SMALL: MediaTrackConstraints = { width: 480, height: 640 };
/** These may pass by themselves. A refused permission or a missing camera will not. */
const PASSING = ['AbortError', 'NotReadableError', 'OverconstrainedError'];

/** On Android the front of a phone may have several cameras, of which only these give a whole picture. */
const ANDROID_LABELS = { [USER]: ['camera2 1', 'front'], [ENVIRONMENT]: ['camera2 0', 'back'] };

const turnOff = (stream?: MediaStream) => stream?.getTracks().forEach((track) => track.stop());

/** The cameras of the device, one at a time. It is off when its screen has gone. */
@Service({ autoProvided: false })
export class Camera {
  private readonly current = signal<MediaStream | undefined>(undefined);
  private readonly devices = signal<readonly MediaDeviceInfo[] | undefined>(undefined);
  private readonly isAndroid = getPlatform() === 'android';
  private turn = 0;

  readonly stream = this.current.asReadonly();
  readonly facingMode = signal<CameraFacingModeEnum>(USER);
  /** Once a first picture has come, and the device has a camera on both sides. */
  readonly canSwitch = computed(() => !!this.devices() && !!this.choose(USER) && !!this.choose(ENVIRONMENT));
  /** The device gives us none of its cameras. */
  readonly failed = new Subject<void>();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  /** Turns on the camera on this side, or the other one if it does not work. */
  async start(side = this.facingMode()): Promise<void> {
    this.stop();
    const { turn } = this;
    const sides = this.canSwitch() ? [side, side === USER ? ENVIRONMENT : USER] : [side];
    const tries = sides.flatMap((facingMode) => WAITS.map((wait, at) => ({ facingMode, wait, isRepeated: at > 0 })));
    for (const { facingMode, wait, isRepeated } of tries) {
      await delay(wait);
      if (turn !== this.turn) return;
      try {
        const video = { ...this.choose(facingMode), ...(isRepeated && SMALL) };
        const stream = await navigator.mediaDevices.getUserMedia({ video });
        const devices = await navigator.mediaDevices.enumerateDevices();
        if (turn !== this.turn) return turnOff(stream); // the client has left while the browser was asking
        this.devices.set(devices.filter(({ kind }) => kind === 'videoinput'));
        this.facingMode.set(facingMode);
        this.current.set(stream);
        for (const track of stream.getTracks()) track.onended = () => void this.start(); // unplugged, or taken from us
        return;
      } catch (error) {
        if (turn !== this.turn) return;
        if (!PASSING.includes((error as Error).name)) return this.failed.next();
      }
    }
    this.failed.next();
  }

  stop(): void {
    this.turn++;
    turnOff(this.current());
    this.current.set(undefined);
  }

  private choose(side: CameraFacingModeEnum): MediaTrackConstraints | undefined {
    const devices = this.devices();
    if (!this.isAndroid || !devices) return { facingMode: side };
    const found = ANDROID_LABELS[side].map((part) => devices.find(({ label }) => label.includes(part))).find(Boolean);
    return found && { deviceId: { exact: found.deviceId } };
  }
}
