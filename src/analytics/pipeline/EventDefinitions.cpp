/*
 * Builds, saves and loads the table that tells which slot each event parameter is sent in. For the
 * build, the constructor turns the global state and each event class into an EventDefinition,
 * hashes it and adds it to a map keyed by event name, which WriteToDisk encodes as JSON. For the
 * game, LoadFromDisk decodes that JSON and checks it against the event classes before anyone can
 * use it. Both directions go through the Members methods, so what one writes the other can read.
 */
#include "EventDefinitions.h"

#include "analytics/events/EventParamNameGenerator.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

// The strings are the keys in the written JSON. Changing one here makes definitions that were
// written earlier unreadable for that member, so the file has to be written anew along with it.
void ParameterInfo::Members(MemberList& m) {
    m("paramName", paramName);
    m("parameterName", parameterName);
    m("parameterType", parameterType);
    m("description", description);
    m("isPersonal", isPersonal);
    m("required", required);
}

void EventDefinition::Change::Members(MemberList& m) {
    m("reason", reason);
    m("developer", developer);
    m("stakeholder", stakeholder);
}

void EventDefinition::Members(MemberList& m) {
    m("parameters", parameters);
    m("hash", hash);
    m("hashBasis", hashBasis);
    m("eventName", eventName);
    m("eventCategory", eventCategory);
    m("eventModule", eventModule);
    m("eventDescription", eventDescription);
    m("validationRequired", validationRequired);
    m("defaultParamNames", defaultParamNames);
    m("unregisteredDeviceEvent", unregisteredDeviceEvent);
    m("changeReason", changeReason);
}

// A linear search by the parameter's own name, not by its slot. Returns null if there's none. The
// pointer goes into the vector, so it's valid only until parameters changes.
const ParameterInfo* EventDefinition::GetParameter(std::string_view parameterId) const {
    const auto found = std::ranges::find(parameters, parameterId, &ParameterInfo::parameterName);
    return found == parameters.end() ? nullptr : &*found;
}

// The enum's value is the index, so the array has to follow the order of ParameterType, and a new
// type needs a name here. The views point to literals and stay valid.
std::string_view TypeNameOf(ParameterType type) {
    static constexpr std::string_view names[] = {"System.Boolean", "System.Int32", "System.Double",
                                                 "System.String", "System.DateTime"};
    return names[int(type)];
}

// ---------------------------------------------------------------- for the build
namespace {
// Draws the next slot for the type from the generator, so slots are given out in the order in
// which parameters are added.
void AddParameter(EventDefinition& definition, EventParamNameGenerator& slots, std::string name,
                  ParameterType type, const char* description, bool isPersonal, bool required) {
    definition.parameters.push_back({slots.GetParamName(type), std::move(name),
                                     std::string(TypeNameOf(type)), description, isPersonal,
                                     required});
}

// Has to run after the last parameter is added, because the basis covers name, type and slot of
// each one in order. An event "shop" with a String parameter "item" in slot s_param1 gives
// "shop|item:System.String:s_param1". Descriptions, the category, the flags and the default names
// aren't part of it, so editing those keeps the hash.
void SetHash(EventDefinition& definition) {
    definition.hashBasis = definition.eventName;
    for (const ParameterInfo& one : definition.parameters)
        definition.hashBasis +=
            Format("|{0}:{1}:{2}", one.parameterName, one.parameterType, one.paramName);
    definition.hash = ToHex(ComputeHash(HashKind::Sha256, definition.hashBasis));
}

EventDefinition DefinitionOf(const EventClasses::Class& one) {
    EventDefinition definition;
    definition.eventName = one.info.name;
    definition.eventCategory = one.info.category;
    definition.eventModule = one.module;
    definition.eventDescription = one.info.description;
    definition.validationRequired = one.info.validationRequired;
    definition.unregisteredDeviceEvent = one.info.unregisteredDevice;
    definition.defaultParamNames.assign(std::begin(defaultParameterNames),
                                        std::end(defaultParameterNames));
    // Most members are copied as they are, but the change reason is optional. Without one, its
    // three strings stay empty.
    if (one.info.changeReason)
        definition.changeReason = {one.info.changeReason->reason, one.info.changeReason->developer,
                                   one.info.changeReason->stakeholder};
    // Each definition has a generator of its own, so the slots of one event don't depend on other
    // events.
    EventParamNameGenerator slots;
    for (const analytics::Parameter& parameter : one.parameters)
        AddParameter(definition, slots, parameter.Id, parameter.ValueType, parameter.Description,
                     parameter.IsPersonal, parameter.IsRequired);
    SetHash(definition);
    return definition;
}

EventDefinition GlobalStateDefinition(const EventClasses& classes) {
    EventDefinition definition;
    definition.eventName = globalStateName;
    definition.eventCategory = "GlobalState";
    definition.eventModule = "KorvaneAnalytics";
    definition.eventDescription =
        "The global state event is sent right before any event is sent, at least once per day, "
        "plus every time there is "
        "at least one global state with a changed value from last time a global state event was "
        "sent";
    definition.defaultParamNames.assign(std::begin(defaultParameterNames),
                                        std::end(defaultParameterNames));
    // TakeDue adds this parameter to each global state record, under its own name, so it's listed
    // with the names that need no slot.
    definition.defaultParamNames.emplace_back(isFullGlobalStateName);
    EventParamNameGenerator slots;
    for (const auto& parameter : classes.GlobalState()) {
        // Named parameters are sent under their own names: they get no slot and don't enter the
        // hash. The others are added as not required, since a record that isn't full leaves out
        // unchanged values.
        if (parameter.isNamed)
            definition.defaultParamNames.push_back(parameter.name);
        else
            AddParameter(definition, slots, parameter.name, parameter.type, parameter.description,
                         parameter.isPersonal, false);
    }
    SetHash(definition);
    return definition;
}
}  // namespace

// The global state goes in first, so an event class that uses its name is the one that's refused
// as a duplicate.
EventDefinitionRepository::EventDefinitionRepository(const EventClasses& classes) {
    AddSchema(GlobalStateDefinition(classes));
    for (const EventClasses::Class& one : classes.Classes()) AddSchema(DefinitionOf(one));
}

void EventDefinitionRepository::AddSchema(EventDefinition definition) {
    // Copied because the definition is moved in the next statement, while the key and the error
    // message still need the name.
    const std::string name = definition.eventName;
    if (!map_.emplace(name, std::move(definition)).second)
        throw std::logic_error("There are two definitions of " + name);
}

// ---------------------------------------------------------------- for the game
void EventDefinitionRepository::Members(MemberList& m) { m("map", map_); }

const EventDefinition& EventDefinitionRepository::GetEventDefinition(
    std::string_view eventName) const {
    // The map compares with std::less<>, so the view is looked up without making a string of it.
    const auto found = map_.find(eventName);
    if (found == map_.end())
        throw std::runtime_error("No event definition for " + std::string(eventName));
    return found->second;
}

std::expected<void, std::string> EventDefinitionRepository::WriteToDisk(
    const std::string& file) const {
    return FileSystem::WriteAllBytes(file, JsonSerializer::Encode(*this));
}

// Turns the null of GetParameter into an error that names both the event and the parameter.
static void RequireParameter(const EventDefinition& definition, std::string_view parameter) {
    if (!definition.GetParameter(parameter))
        throw std::runtime_error(
            Format("The definition of {0} lacks {1}", definition.eventName, parameter));
}

// Fails at the start rather than when an event is logged: Store uses the result of GetParameter
// without a null check and relies on this pass. Only the presence of names is compared, not types
// or hashes, and definitions without a class are accepted.
EventDefinitionRepository EventDefinitionRepository::LoadFromDisk(const std::string& file,
                                                                  const EventClasses& classes) {
    const auto text = FileSystem::ReadAllText(file);
    if (!text) throw std::runtime_error("Failed to load event map: " + text.error());
    auto definitions = JsonSerializer::Decode<EventDefinitionRepository>(*text);
    if (!definitions)
        throw std::runtime_error("Failed to load event map: " + file + ", " + definitions.error());
    const EventDefinition& globalState = definitions->GetEventDefinition(globalStateName);
    // Named parameters have no entry in parameters, so looking for them there would fail.
    for (const auto& parameter : classes.GlobalState())
        if (!parameter.isNamed) RequireParameter(globalState, parameter.name);
    for (const EventClasses::Class& one : classes.Classes()) {
        const EventDefinition& definition = definitions->GetEventDefinition(one.info.name);
        for (const analytics::Parameter& parameter : one.parameters)
            RequireParameter(definition, parameter.Id);
    }
    return std::move(*definitions);
}
