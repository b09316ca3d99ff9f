import type { DatedPrice, Price, ServerRecord, TimeRange } from '@app/base/types';

export interface StockMarket extends ServerRecord {
  name?: string | null;
  open?: boolean | null;
  /** Of its current trading day, as is the closing time. */
  openingTime?: Date | null;
  closingTime?: Date | null;
}

export interface VehiclePrice extends DatedPrice {
  /** The change of the day in per cent. */
  appreciation?: number | null;
}

/** A listed instrument whose price the participant can follow. */
export interface ShareVehicle extends ServerRecord {
  /** Its code. */
  vehicle: string;
  vehicleDescription?: string | null;
  /** Shown on the overview, by ascending priority. */
  preferred?: boolean | null;
  priority?: number | null;
  currentPrice?: VehiclePrice | null;
  stockMarket?: StockMarket | null;
}

export interface ChartTimeRange extends TimeRange {
  /** Such as "1D" or "5Y". */
  identifier: string;
  defaultTimeRange?: boolean | null;
}

/** The range of the current trading day; the change is measured against the previous close. */
export const INTRADAY_TIME_RANGE = '1D';

export interface ChartPoint {
  /** In milliseconds. */
  x: number;
  y: number;
}

/** The prices of one time range. */
export interface SharePriceSeries {
  timeRange: ChartTimeRange | null;
  dataPoints: readonly ChartPoint[];
  basePrice?: (Price & { description: string }) | null;
  /** When the market opens and closes, in milliseconds. */
  minX?: number;
  maxX?: number;
}

export const EMPTY_CHART_SERIES: SharePriceSeries = { timeRange: null, dataPoints: [] };

/** The chart data of one vehicle. */
export interface VehicleChartData {
  seriesList: readonly SharePriceSeries[];
  defaultSeries: SharePriceSeries | null;
  isLoading: boolean;
  failed: boolean;
}

/** A time and the price at it; the server may lack either. */
export interface SharePriceChartPoint {
  item1?: Date | null;
  item2?: Price | null;
}

/** The server's answer with the prices of every time range. */
export interface SharePriceChartAnswer {
  vehicle?: ShareVehicle | null;
  series: {
    item1: ChartTimeRange;
    item2?: SharePriceChartPoint[] | null;
    basePrice?: Price | null;
  }[];
}
