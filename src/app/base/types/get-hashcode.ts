/** A number that equal values share; it depends on the order of a list's items. */
export function GetHashcode(value: unknown): number {
  if (value === null || value === undefined) {
    return -1;
  }
  if (typeof value === 'number') {
    return GetHashcode(String(value));
  }
  if (typeof value === 'boolean') {
    return Number(value);
  }
  if (value instanceof Date) {
    return value.getTime();
  }
  if (typeof value === 'string') {
    return alternatingSum(value.length, (index) => value.charCodeAt(index));
  }
  if (Array.isArray(value)) {
    return alternatingSum(value.length, (index) => GetHashcode(value[index]));
  }
  return Object.entries(value).reduce(
    (sum, [name, field]) => sum + (field === null || field === undefined ? -1 : GetHashcode(name) + GetHashcode(field)),
    0,
  );
}

function alternatingSum(length: number, codeAt: (index: number) => number): number {
  let sum = 0;
  for (let index = 0; index < length; index++) {
    sum += (index + 1) * codeAt(index) * (index % 2 ? 1 : -1);
  }
  return sum;
}
