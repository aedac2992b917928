/** Whether the application runs below its regional path. Provided only where it may. */
export abstract class MenaUrl {
  abstract readonly isMena: boolean;
}
