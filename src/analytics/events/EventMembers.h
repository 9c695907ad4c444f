// The parameters of an event, read from its member list.
#pragma once
#include "AnalyticsEvent.h"
#include "ParameterValue.h"

#include <vector>

namespace analytics {
struct Parameter {
    std::string Id;
    ParameterType ValueType = ParameterType::String;
    ParameterValue Value;
    bool IsNamed = false;  // written under its own id in place of a slot
    bool IsRequired = false;
    bool IsPersonal = false;
    const char* Description = "";
};

// What listeners hear of an event that was logged.
struct Event {
    std::string Name;
    std::vector<Parameter> NamedParameters, EncodedParameters;
};
}  // namespace analytics

// What each record has, under these names.
inline constexpr const char* defaultParameterNames[] = {"eventName", "eventTimestamp",
                                                        "globalStateId", "eventSchemaHash"};

struct MemberInfoUtils {
    // The event's own first, then those of its bases. Members of other types are no parameters.
    static std::vector<analytics::Parameter> GetAllProperties(const AnalyticsEvent& event);
};
