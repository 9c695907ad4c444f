// Defines the slot in which each parameter of an event is sent. The build writes the definitions
// from the event classes, and they're shipped with the game.
#pragma once
#include "analytics/events/EventClasses.h"

#include <expected>
#include <map>
#include <vector>

struct ParameterInfo {
    std::string paramName;  // the slot: "s_param1"
    std::string parameterName, parameterType, description;
    bool isPersonal = false, required = false;
    void Members(MemberList& m);
};

struct EventDefinition {
    std::vector<ParameterInfo> parameters;
    std::string hash;  // identifies the definition that a record follows
    std::string hashBasis, eventName, eventCategory, eventModule, eventDescription;
    bool validationRequired = true;
    std::vector<std::string> defaultParamNames;  // written under their own names
    // Only stored while the device has no install id.
    bool unregisteredDeviceEvent = false;
    struct Change {
        std::string reason, developer, stakeholder;
        void Members(MemberList& m);
    } changeReason;
    void Members(MemberList& m);

    const ParameterInfo* GetParameter(std::string_view parameterId) const;
};

// The five fixed names: "System.Int32" and so on.
std::string_view TypeNameOf(ParameterType type);

inline constexpr const char* globalStateName = "globalState";
inline constexpr const char* isFullGlobalStateName = "isFullGlobalState";

class EventDefinitionRepository {
public:
    EventDefinitionRepository() = default;
    explicit EventDefinitionRepository(const EventClasses& classes);

    // Throws if the event has no definition.
    const EventDefinition& GetEventDefinition(std::string_view eventName) const;
    const std::map<std::string, EventDefinition, std::less<>>& GetAll() const { return map_; }

    // Throws if the file can't be read, or if it doesn't define all classes and their parameters.
    static EventDefinitionRepository LoadFromDisk(const std::string& file,
                                                  const EventClasses& classes);
    std::expected<void, std::string> WriteToDisk(const std::string& file) const;
    void Members(MemberList& m);

private:
    void AddSchema(EventDefinition definition);

    std::map<std::string, EventDefinition, std::less<>> map_;
};
