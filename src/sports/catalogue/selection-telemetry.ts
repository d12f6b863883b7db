import type { SelectedBet } from '../../core/broadcasts/broadcasts';
import type { Event, EventBetTypeItem } from '../../core/wire/catalogue';
import { sportOf } from './sports';

/** What the analytics tags learn of a sports event. */
export interface EventTelemetryData extends Record<string, unknown> {
  matchId: number;
  homeTeamName?: string | null;
  awayTeamName?: string | null;
  expectedStart: string;
  tournament: string;
  sport: string;
  homeTeamOdds: string;
  drawOdds: string;
  awayTeamOdds: string;
  language: string;
}

/** Which selections of a result market are home, draw and away. Other markets are not reported. */
const RESULTS: Readonly<Record<number, ('home' | 'draw' | 'away')[]>> = {
  10001: ['home', 'draw', 'away'],
  20001: ['home', 'draw', 'away'],
  10002: ['home', 'away'],
  20002: ['home', 'away'],
};

/** The report of a selection that was added to the bet slip; null for markets that are not reported. */
export function selectionTelemetry({ event, eventBetType }: SelectedBet, language: string): EventTelemetryData | null {
  const sides = RESULTS[eventBetType.betTypeId];
  if (!sides) return null;
  const odds = Object.fromEntries(sides.map((side, i) => [side, openOdds(eventBetType.eventBetTypeItems?.[i])]));
  return {
    matchId: event.id,
    homeTeamName: event.homeTeamName,
    awayTeamName: event.awayTeamName,
    expectedStart: event.expectedStart.toISOString(),
    tournament: event.categories?.[0] ?? '',
    sport: sportOf(event.entryPointId)?.name ?? '',
    homeTeamOdds: odds['home'] ?? '',
    drawOdds: odds['draw'] ?? '',
    awayTeamOdds: odds['away'] ?? '',
    language,
  };
}

/** The report of an event that somebody looks at; null when its result cannot be bet on. */
export function eventTelemetry(event: Event, language: string): EventTelemetryData | null {
  const ofResult = (betTypes: number[]) =>
    event.eventBetTypes?.find(
      ({ betTypeId, eventBetTypeItems }) => betTypes.includes(betTypeId) && eventBetTypeItems?.length,
    );
  const eventBetType = ofResult([10001, 20001]) ?? ofResult([10002, 20002]);
  const report = eventBetType ? selectionTelemetry({ event, eventBetType }, language) : null;
  return report && (report.homeTeamOdds || report.drawOdds || report.awayTeamOdds) ? report : null;
}

function openOdds(item: EventBetTypeItem | undefined): string {
  return item?.active && item.bettingAllowed ? String(item.odds) : '';
}
