/** Somebody who may place bets from customers' accounts, where a customer authorises it. */
export interface Partner {
  id: number;
  name: string;
  active: boolean;
}

export interface PartnersAnswer {
  items: Partner[];
  pagination: { hasMore: boolean };
}
