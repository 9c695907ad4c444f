// Finds values in the names of an enum, which look like "Normal, Hard, Unknown = 9".
#pragma once
#include "json_numbers.h"

#include <algorithm>
#include <optional>

inline std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

// The number of the first name for which fits(name, number) is true.
template <class F> std::optional<std::int64_t> FindChoice(std::string_view names, F fits) {
    std::int64_t number = 0;
    while (!names.empty()) {
        std::string_view name = names.substr(0, names.find(','));
        names.remove_prefix(std::min(name.size() + 1, names.size()));
        if (const auto is = name.find('='); is != name.npos) {
            JsonNumbers::ReadInteger(Trimmed(name.substr(is + 1)), number);
            name = name.substr(0, is);
        }
        if (fits(Trimmed(name), number)) return number;
        ++number;
    }
    return std::nullopt;
}
