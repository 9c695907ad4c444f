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
    bool IsNamed = false;  // written under its own id, not in a slot
    bool IsRequired = false;
    bool IsPersonal = false;
    const char* Description = "";
};

// A logged event, as listeners get it.
struct Event {
    std::string Name;
    std::vector<Parameter> NamedParameters, EncodedParameters;
};
}  // namespace analytics

// The parameters that every record has, under these names. EventLogger::AddDefaultParameters sets
// them in this order, so a new one also needs a value there.
inline constexpr const char* defaultParameterNames[] = {"eventName", "eventTimestamp",
                                                        "globalStateId", "eventSchemaHash"};

struct MemberInfoUtils {
    // In the order of the event's member list. Skips members that aren't parameters.
    static std::vector<analytics::Parameter> GetAllProperties(const AnalyticsEvent& event);
};
