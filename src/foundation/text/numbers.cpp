#include "numbers.h"

#include <charconv>

template <class Number> std::optional<Number> ReadNumber(std::string_view text) {
    Number number{};
    const char* const end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && read == end ? std::optional(number) : std::nullopt;
}

template std::optional<int> ReadNumber(std::string_view);
template std::optional<std::int64_t> ReadNumber(std::string_view);
template std::optional<float> ReadNumber(std::string_view);
template std::optional<double> ReadNumber(std::string_view);
