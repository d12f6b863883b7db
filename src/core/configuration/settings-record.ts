import { AsyncSubject, type Observable } from 'rxjs';

/**
 * A settings file as one shared record: empty at first, filled in place once by the start-up.
 * Services may hold it from the start and read it when `ready` has completed.
 */
export abstract class SettingsRecord<File extends object> {
  private readonly filled = new AsyncSubject<void>();
  /** Emits once when the record is filled, also to those who come later. */
  readonly ready: Observable<void> = this.filled.asObservable();

  fill(file: File): void {
    Object.assign(this, file);
  }

  protected complete(): void {
    this.filled.next();
    this.filled.complete();
  }
}
