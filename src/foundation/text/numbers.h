// Numbers as programs write them: "12", "-0.5", "1e3".
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

// Empty unless the whole text is a number that fits into the type, without spaces or a plus sign.
// The type is int, std::int64_t, float or double.
template <class Number> std::optional<Number> ReadNumber(std::string_view text);
