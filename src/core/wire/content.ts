/** A page of the operator: HTML, and CSS written against "[host]". */
export interface OperatorContent {
  content: string;
  style: string;
  title: string;
}

export type ContentTemplateType =
  'match' | 'raw' | 'slider' | 'text-with-bg-and-button' | 'odds-boost-template' | 'horse-racing-template';

/** A banner in one of the operator's anchors. */
export interface ContentTemplate {
  type: ContentTemplateType;
  inputs: Record<string, unknown>;
  startDate?: string | null;
  endDate?: string | null;
}

/** The operator's banners by anchor name. */
export type TemplatesFile = Record<string, ContentTemplate[]>;

export interface Question {
  title: string;
  content: string;
  style: string;
}
