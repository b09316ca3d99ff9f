import { From } from '@app/base/sequences';
import type { TransactionDocument } from './transaction-details.types';

/** The documents of one type, and under each name those in the different languages. */
export interface TransactionDocumentGroup {
  name: string;
  values: { name: string; values: TransactionDocument[] }[];
}

export function groupDocuments(
  documents: readonly TransactionDocument[] | null | undefined,
): TransactionDocumentGroup[] | null {
  if (!documents?.length) {
    return null;
  }
  return From(documents)
    .Where(({ documentType, name }) => !!documentType && !!name)
    .GroupBy(({ documentType }) => documentType!)
    .ToList()
    .map((type) => ({
      name: type.Key,
      values: From(type.Values)
        .GroupBy(({ name }) => name!)
        .ToList()
        .map(({ Key: name, Values: values }) => ({ name, values })),
    }));
}
