import type { Type } from '@angular/core';

/** How a popin shows. A record that is given replaces the defaults whole. */
export interface PopinOptions {
  canBeDismissed?: boolean;
  displayClose?: boolean;
  className?: string;
  id?: string;
  /** Confetti on opening. */
  wowEffect?: boolean;
  zIndex?: number;
  dark?: boolean;
}

export const DEFAULT_POPIN_OPTIONS: Readonly<Required<PopinOptions>> = {
  canBeDismissed: true,
  displayClose: true,
  className: '',
  id: '',
  wowEffect: false,
  zIndex: 13,
  dark: false,
};

export interface TextPopinRequest {
  msg: string;
  onclosed: () => void;
}

export interface ComponentPopinRequest {
  component: Type<unknown>;
  /** Set on the view before it initialises. */
  props: Record<string, unknown> | null;
  options: PopinOptions;
  onclosed: (value?: unknown) => void;
}

export interface HeaderMessage {
  key: string;
  value: unknown;
  onclosed: () => void;
}
