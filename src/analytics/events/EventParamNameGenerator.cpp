/*
 * Counts separately for each type, so int, string, int become "i_param1", "s_param1", "i_param2".
 */
#include "EventParamNameGenerator.h"

std::string EventParamNameGenerator::GetParamName(ParameterType valueType) {
    constexpr const char* prefixes[] = {"b_param", "i_param", "f_param", "s_param", "ts_param"};
    return prefixes[int(valueType)] + std::to_string(++counts_[int(valueType)]);
}
