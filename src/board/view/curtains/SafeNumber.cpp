/*
 * Writes a SafeNumber as text and reads it back, checking it against its range.
 */
#include "SafeNumber.h"

#include "foundation/log/log.h"
#include "foundation/text/numbers.h"

#include <cmath>

std::string ToText(const SafeNumber& number) { return std::to_string(number.value); }

bool FromText(std::string_view text, SafeNumber& number, MemberList&) {
    const auto read = ReadNumber<float>(text);
    // Infinity is above 0, so it takes the separate test to reject it.
    if (read && std::isfinite(*read) && (number.range == SafeNumber::Any || *read > 0))
        number.value = *read;
    else
        Log::Warning(LogCategory{"Board"}, "A curtain needs a number{0}, not {1}; it uses {2}",
                     number.range == SafeNumber::Any ? "" : " above 0", text, number.value);
    // True even for bad text, because the number still has a usable value.
    return true;
}
