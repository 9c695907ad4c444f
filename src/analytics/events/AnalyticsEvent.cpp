#include "AnalyticsEvent.h"

#include "foundation/records/members.h"
#include "foundation/time/date.h"

#include <stdexcept>

void BasicEvent::Members(MemberList& m) {
    m("LevelSessionId", LevelSessionId);
    m("AvailableMainMapLevels", AvailableMainMapLevels);
    m("UserProgression", UserProgression);
    m("AllActiveFeatureTypes", AllActiveFeatureTypes);
    m("AllActiveFeatureInstances", AllActiveFeatureInstances);
    m("UserLives", UserLives);
    m("ConfigVersion", ConfigVersion);
    m("FlowLocation", FlowLocation);
    m("Context", Context);
}

void BasicEvent::SetLevelPlayingParameters(std::optional<std::string> levelSessionId) {
    LevelSessionId = std::move(levelSessionId);
    AvailableMainMapLevels = 0;
}

void BasicEvent::SetFeatureManagerParameters(std::string allActiveFeatureTypes,
                                             std::string allActiveFeatureInstanceIds) {
    AllActiveFeatureTypes = std::move(allActiveFeatureTypes);
    AllActiveFeatureInstances = std::move(allActiveFeatureInstanceIds);
}

void BasicEvent::SetPuzzleCoreCommonProperties(std::string flowLocation, int configVersion,
                                               std::string context) {
    FlowLocation = std::move(flowLocation);
    ConfigVersion = configVersion;
    Context = std::move(context);
}

ClientErrorEvent::ClientErrorEvent(std::string name, std::string trace,
                                   const std::exception* caught,
                                   std::initializer_list<OptionalParam<std::string>> data)
    : errorName(std::move(name)), stackTrace(std::move(trace)) {
    if (caught) exception = caught->what();
    OptionalParam<std::string>* const places[] = {&data0, &data1, &data2, &data3, &data4, &data5};
    if (data.size() > std::size(places))
        throw std::logic_error("A client error can hold at most six data texts");
    for (std::size_t i = 0; i < data.size(); ++i) *places[i] = data.begin()[i];
}

EventInfo ClientErrorEvent::Info() const { return {.name = "clientError", .category = "Debug"}; }

void ClientErrorEvent::Members(MemberList& m) {
    m("errorName", errorName);
    m("stackTrace", stackTrace);
    m("exception", exception);
    m("data0", data0);
    m("data1", data1);
    m("data2", data2);
    m("data3", data3);
    m("data4", data4);
    m("data5", data5);
}
