/*
 * Takes apart the source text of a TEXT_CONSTANTS list by searching for separators and quotes.
 */
#include "constants.h"

std::vector<TextConstant> ReadConstants(std::string_view written) {
    std::vector<TextConstant> constants;
    for (;;) {
        const auto name = written.find_first_not_of(", ");
        if (name == written.npos) return constants;
        // In OPEN = "open", CLOSED = "closed" the first round finds quotes at 7 and 12, so the
        // value is the 4 characters from 8.
        const auto open = written.find('"', name), close = written.find('"', open + 1);
        constants.push_back(
            {std::string(written.substr(name, written.find_first_of(" =", name) - name)),
             std::string(written.substr(open + 1, close - open - 1))});
        written.remove_prefix(close + 1);
    }
}

std::vector<std::string> ReadNonEmptyValues(std::string_view written) {
    std::vector<std::string> values;
    for (TextConstant& constant : ReadConstants(written))
        if (!constant.value.empty()) values.push_back(std::move(constant.value));
    return values;
}
