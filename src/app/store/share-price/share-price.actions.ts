/*
 * Messages that ask for share prices and charts or change what the chart shows. The store finds
 * the handlers by the static type, so each text must stay unique.
 */
import type { ShareVehicle } from './share-price';

export class SharePriceFetchAvailableSharePriceVehicles {
  static readonly type = '[Share Price] Fetch Available Share Price Vehicles';
}

export class SharePriceLoadSharePriceOptions {
  static readonly type = '[Share Price] Load Share Price Options';
}

/**
 * Sends no request for a vehicle that already has an entry, even a failed one.
 */
export class SharePriceChartFetchSharePriceChart {
  static readonly type = '[Share Price Chart] Fetch Share Price Chart';
  constructor(public readonly vehicle: ShareVehicle) {}
}

/** Fetches the charts at hand anew, in the participant's new language or format. */
export class SharePriceChartRefresh {
  static readonly type = '[Share Price Chart] Refresh';
}

export class SharePriceChartSetChartVehicle {
  static readonly type = '[Share Price Chart] Set Chart Vehicle';
  constructor(public readonly vehicle: ShareVehicle) {}
}

/**
 * Without effect if the selected vehicle has no such range.
 */
export class SharePriceChartSetTimeRange {
  static readonly type = '[Share Price Chart] Set Time Range';
  /** The identifier of the range. */
  constructor(public readonly value: string) {}
}
