/** The JSON text of a transaction list of about the given size, with three dates in every record. */
export function answerText(size: number): string {
  const records: string[] = [];
  for (let length = 0, index = 0; length < size; index++) {
    const minute = String(index % 60).padStart(2, '0');
    const record = JSON.stringify({
      $type: 'TransactionRecord',
      id: `T${index}`,
      description: { $type: 'DescriptiveDataOfString', data: `Sale of shares from plan ${index % 17}` },
      executed: `2024-03-05T10:${minute}:30`,
      settled: `2024-03-07T00:${minute}:00.000+01:00`,
      validUntil: '2024-04-05',
      quantity: { $type: 'Quantity', amount: index % 500, precision: 1, unit: { $type: 'UnitType', shortName: 'sh' } },
      proceeds: {
        $type: 'DatedValue',
        amount: index * 1.25,
        precision: 100,
        unit: { $type: 'Currency', code: 'CHF', symbol: null, precision: 100 },
        date: `2024-03-05T09:${minute}:30.1234567Z`,
      },
      status: 'SETTLED',
      fees: [1.5, 2.25],
    });
    records.push(record);
    length += record.length + 1;
  }
  return `{"entries":[${records.join(',')}]}`;
}
