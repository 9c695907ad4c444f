// A value of a parameter, whatever its type.
#pragma once
#include "foundation/time/date.h"

#include <string>
#include <variant>

// A new type also needs a name in TypeNameOf, and a prefix and a counter in
// EventParamNameGenerator. All of these are in this order.
enum class ParameterType { Bool, Int, Double, String, DateTime };

struct ParameterValue {
    // In the order of ParameterType, after the unset value.
    std::variant<std::monostate, bool, int, double, std::string, DateTime> value;

    bool IsSet() const { return value.index() != 0; }
    bool operator==(const ParameterValue&) const = default;
};

std::string ToText(const ParameterValue& value);  // empty if unset
