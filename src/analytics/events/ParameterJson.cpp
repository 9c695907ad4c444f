/*
 * Converts parameter values to JSON and supplies a zero value for each type.
 */
#include "ParameterJson.h"

Json ToJson(const ParameterValue& value) {
    const auto json = [](const auto& held) -> Json {
        using T = std::decay_t<decltype(held)>;
        // Midnight on 2 January 1970 gives 86400.
        if constexpr (std::is_same_v<T, std::monostate>)
            return {};
        else if constexpr (std::is_same_v<T, DateTime>)
            return (held - DateTime::On(1970, 1, 1)).TotalSeconds();
        else
            return held;
    };
    return std::visit(json, value.value);
}

// The defaults count as set: for Int the value holds 0, so ToJson gives 0 and not null.
ParameterValue DefaultOf(ParameterType type) {
    switch (type) {
        case ParameterType::Bool: return {false};
        case ParameterType::Int: return {0};
        case ParameterType::Double: return {0.0};
        case ParameterType::String: return {std::string()};
        case ParameterType::DateTime: return {DateTime()};
    }
    // Reached only by a number outside the enum.
    return {};
}
