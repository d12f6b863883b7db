export interface Position {
  latitude: number;
  longitude: number;
}

export interface PointOfSale extends Position {
  name: string;
  /** Shown with its line breaks. */
  address: string;
  category: number;
}

/** The operator's shops of all categories, and how the map first shows them. */
export interface PointsOfSale {
  defaultLatitude: number;
  defaultLongitude: number;
  zoom?: number | null;
  /** Shown where the operator wants no map. */
  imageUrl?: string | null;
  points: PointOfSale[];
}
