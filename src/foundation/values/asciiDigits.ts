/** The zeros of other scripts, each followed by the other nine digits. */
const zeros = [..."٠۰०๐０"].map((zero) => zero.charCodeAt(0));

/** Numbers as the service reads them: Arabic, Persian and other keyboards can have digits of their own. */
export function asciiDigits(text: string): string {
  return text.replace(/\p{Nd}/gu, (digit) => {
    const value = zeros.map((zero) => digit.charCodeAt(0) - zero).find((distance) => distance >= 0 && distance < 10);
    return value === undefined ? digit : String(value);
  });
}
