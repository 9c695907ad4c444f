// Numbers as programs write them: "12", "-0.5", "1e3".
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

// None unless the whole text is a number, without blanks or a plus sign, that fits into this type:
// int, std::int64_t, float or double.
template <class Number> std::optional<Number> ReadNumber(std::string_view text);
