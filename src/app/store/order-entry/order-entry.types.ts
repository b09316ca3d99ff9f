import type { PaymentMethod } from '@app/base/enums';
import type {
  Currency,
  DatedPrice,
  NamedValue,
  PersonName,
  PostalAddress,
  Price,
  Quantity,
  ServerMessage,
  ServerRecord,
  Unit,
  Value,
} from '@app/base/types';
import type { Acknowledgement } from '@app/interaction/acknowledge-alert/acknowledge-alert.actions';
import type { DynamicForm } from '@app/interaction/server-form';
import type { BankAccount } from '../bank-accounts/bank-account';

export enum OrderType {
  SellAtMarketPrice = 'SellAtMarketPrice',
  SellWithPriceLimit = 'SellWithPriceLimit',
}

/** How the quantities of a group are entered. */
export enum QuantityDistribution {
  TOTAL_QUANTITY_DISTRIBUTION = 'total-quantity-distribution',
  GROUP_LEVEL_DISTRIBUTION = 'group-level-distribution',
  FIFO_DISTRIBUTION = 'fifo-distribution',
  DISTRIBUTION_NOT_ENFORCED = 'distribution-not-enforced',
}

/** Translation keys of the proceeds' labels. */
export enum ProceedType {
  cashProceeds = 'orderEntry.label.CashProceeds',
  residualProceeds = 'orderEntry.title.ResidualCash',
}

export enum FoldingInstruction {
  EXPANDED_ALLOW_COLLAPSE = 'EXPANDED_ALLOW_COLLAPSE',
  EXPANDED_NO_COLLAPSE = 'EXPANDED_NO_COLLAPSE',
  COLLAPSED_ALLOW_EXPAND = 'COLLAPSED_ALLOW_EXPAND',
  COLLAPSED_NO_EXPAND = 'COLLAPSED_NO_EXPAND',
}

/** The trading location that leaves the choice of the exchange to the platform. */
export const BEST_EXECUTION = 'BEST_EXEC';

export interface MessageRecord extends ServerRecord {
  entries?: readonly ServerMessage[] | null;
}

export interface OrderEntryProduct extends ServerRecord {
  productType: string;
  name?: string | null;
}

export interface OrderEntryProductsResponse extends ServerRecord {
  entries?: readonly OrderEntryProduct[] | null;
  messages?: MessageRecord | null;
  transactionAllowed?: boolean | null;
}

export interface OrderEntryTransaction extends ServerRecord {
  transactionType: string;
  name?: string | null;
}

export interface OrderEntryTransactionsResponse extends ServerRecord {
  entries?: readonly OrderEntryTransaction[] | null;
  messages?: MessageRecord | null;
  transactionAllowed?: boolean | null;
}

export interface CheckPaymentInfo extends ServerRecord {
  supported?: boolean | null;
  deliveryAddress?: PostalAddress | null;
  jointHolderName?: PersonName | null;
}

export interface TradingLocation extends ServerRecord {
  code: string;
  name: string;
}

/** Where quantities may be entered. */
export interface InputQuantityLevels extends ServerRecord {
  ORDER?: boolean | null;
  GROUP?: boolean | null;
  POSITION?: boolean | null;
}

/** What the positions of one kind, the vested ones for example, add up to. */
export interface GroupTotal extends ServerRecord {
  type: string;
  name: string;
  unit?: Unit | null;
  amount?: number | null;
  inputAmount?: number | null;
  messages?: readonly ServerMessage[] | null;
}

/** One position of a group; the columns of the group's table name its further members. */
export interface AllocationRow extends ServerRecord {
  id: string;
  actionableQuantity?: Quantity | null;
  inputQuantity?: Quantity | null;
  transactionAllowed?: boolean | null;
  messages?: MessageRecord | null;
  [attributeName: string]: unknown;
}

export interface TableColumn extends ServerRecord {
  attributeName: string;
  displayName?: string | null;
  visible?: boolean | null;
}

export interface TableMetaData extends ServerRecord {
  columns?: readonly TableColumn[] | null;
  /** The member of a row that names its group total. */
  groupBy?: string | null;
  foldingInstruction?: `${FoldingInstruction}` | null;
}

/** The holding that an order is taken from. */
export interface OrderEntryGroup extends ServerRecord {
  id: string;
  productType?: string | null;
  vehicle?: string | null;
  vehicleCurrency?: Currency | null;
  distributionRule?: string | null;
  planModules?: readonly { name?: string | null }[] | null;
  financialInstitution?: { legalName?: string | null; footnote?: string | null } | null;
  marketInstrument?: { currentPrice?: DatedPrice | null } | null;
  currentPrice?: DatedPrice | null;
  stockMarket?: { name?: string | null } | null;
  /** What can be ordered now. */
  actionableQuantity?: Quantity | null;
  /** Its precision gives the decimals of every quantity entered. */
  totalQuantity?: Quantity | null;
  inputQuantity?: number | null;
  transactionAllowed?: boolean | null;
  totalQtyDistribution?: boolean | null;
  automaticQtyDistribution?: boolean | null;
  showDetails?: boolean | null;
  limitOrderAllowed?: boolean | null;
  goodTillDateAllowed?: boolean | null;
  missingCashAccount?: boolean | null;
  missingDepotAccount?: boolean | null;
  messages?: MessageRecord | null;
  totalQuantityDisclaimer?: ServerMessage | null;
  tradingDisclaimer?: { text?: string | null } | null;
  checkPaymentInfo?: CheckPaymentInfo | null;
  tradingLocations?: readonly TradingLocation[] | null;
  inputQuantityLevels?: InputQuantityLevels | null;
  groupTotals?: readonly GroupTotal[] | null;
  entries?: readonly AllocationRow[] | null;
  tableMetaData?: TableMetaData | null;
}

export interface OrderEntryGroupsResponse extends ServerRecord {
  entries?: readonly OrderEntryGroup[] | null;
  messages?: MessageRecord | null;
  transactionAllowed?: boolean | null;
}

/** One debit; the server gives no amount while it doesn't know it. */
export interface OrderCost extends ServerRecord {
  name?: string | null;
  amount?: number | null;
  precision?: number | null;
  unit?: Currency | null;
  details?: readonly NamedValue[] | null;
  message?: ServerMessage | null;
}

/** What the participant receives, as a whole or only in its parts. */
export interface OrderProceeds extends ServerRecord {
  name?: string | null;
  amount?: number | null;
  precision?: number | null;
  unit?: Currency | null;
  details?: readonly { name?: string | null; value?: unknown }[] | null;
}

export interface VehicleQuantity extends ServerRecord {
  name: string;
  amount?: unknown;
  /** Belongs to the one above it. */
  secondary?: boolean | null;
}

export interface OrderEntrySummary extends ServerRecord {
  messages?: MessageRecord | null;
  orderType?: string | null;
  limitPrice?: (Price & { description?: string | null }) | null;
  limitDate?: Date | null;
  vehicleQuantities?: readonly VehicleQuantity[] | null;
  grossValue?: Value | null;
  totalCosts?: Value | null;
  costs?: readonly OrderCost[] | null;
  netValue?: NamedValue | null;
  cashProceeds?: OrderProceeds | null;
  splitCashProceeds?: OrderProceeds | null;
  orderReference?: string | null;
  details?: readonly { label: string; value?: unknown }[] | null;
}

export interface ForeignExchangeSummary extends ServerRecord {
  netCashProceeds?: { name?: string | null; value?: Value | null } | null;
  exchangeRate?: { name?: string | null; value?: unknown } | null;
  exchangeCosts?: { name?: string | null; value?: unknown } | null;
}

export interface OrderEntryAccountList extends ServerRecord {
  entries?: readonly BankAccount[] | null;
  selectedId?: string | null;
  allowNew?: boolean | null;
  allowCheckPayment?: boolean | null;
}

export interface AllowedPaymentMethod extends ServerRecord {
  paymentMethod: PaymentMethod;
  displayPaymentMethod: string;
  estimatedFee?: Value | null;
  estimatedDelivery?: string | null;
}

/** The server's answer to every step from the order type on; each call fills the members it concerns. */
export interface OrderEntryResponse extends ServerRecord {
  messages?: MessageRecord | null;
  transactionAllowed?: boolean | null;
  group?: OrderEntryGroup | null;
  /** What the company wants the participant to read. */
  companyTransactionForm?: DynamicForm | null;
  summary?: OrderEntrySummary | null;
  /** A day, or in words when it is not known. */
  expectedTradeDate?: Date | string | null;
  expectedTradeDateInfo?: string | null;
  fxSummary?: ForeignExchangeSummary | null;
  acknowledgement?: Acknowledgement | null;
  cashAccounts?: OrderEntryAccountList | null;
  depotAccounts?: OrderEntryAccountList | null;
  allowedPaymentMethods?: readonly AllowedPaymentMethod[] | null;
  paymentMethod?: PaymentMethod | null;
  allowSendToMarketOption?: boolean | null;
  twoFaRequired?: boolean | null;
  request?: {
    productType?: string | null;
    transactionType?: string | null;
    planModuleId?: string | null;
    planId?: string | null;
  } | null;
  confirmation?: { title?: string | null; text?: string | null; type?: string | null } | null;
  paymentInstructionForm?: DynamicForm | null;
}
