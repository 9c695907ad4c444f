/*
 * Decides when a record of the global state is due and what it holds. TakeDue reads the registered
 * parameters into now_, compares them with the values that GlobalStateRepository keeps from
 * earlier records, and builds either a full record or one with the changes. It then saves the sent
 * values, the day of the last full record and a new id, so the comparison carries on in the next
 * run.
 */
#include "GlobalState.h"

#include "analytics/events/ParameterJson.h"
#include "foundation/records/json_serializer.h"

#include <algorithm>
#include <stdexcept>

namespace {
constexpr std::int64_t ticksPerDay = 86400 * TimeSpan::ticksPerSecond;

// Reverses TypeNameOf. String isn't in the loop because it's also the result for names that aren't
// known.
ParameterType ParseParameterType(std::string_view name) {
    for (const auto type :
         {ParameterType::Bool, ParameterType::Int, ParameterType::Double, ParameterType::DateTime})
        if (TypeNameOf(type) == name) return type;
    return ParameterType::String;
}

// Dates are stored as they're sent: in seconds.
ParameterValue ValueOf(const PersistedParameter& stored) {
    const Json json = JsonSerializer::Decode<Json>(stored.rawValue).value_or(Json());
    switch (ParseParameterType(stored.valueTypeName)) {
        case ParameterType::Bool: return {json.Boolean()};
        case ParameterType::Int: return {int(json.Integer())};
        case ParameterType::Double: return {json.Number()};
        case ParameterType::String: return {json.Text()};
        case ParameterType::DateTime:
            // Turns the seconds since 1970 back into a date: 86400 gives January 2, 1970.
            return {DateTime::On(1970, 1, 1) + TimeSpan::FromSeconds(json.Number())};
    }
    return {};
}
}  // namespace

void PersistedParameter::Members(MemberList& m) {
    m("rawValue", rawValue);
    m("id", id);
    m("valueTypeName", valueTypeName);
    m("isNamed", isNamed);
}

// ---------------------------------------------------------------- what was sent last
void GlobalStateRepository::Stored::Members(MemberList& m) {
    m("parameters", parameters);
    m("order", order);
}

// The map sorts by id, so the order is restored from the separate list. Ids in the list without a
// value in the map are skipped.
GlobalStateRepository::GlobalStateRepository() {
    const Stored stored = storage_.Load();
    for (const std::string& id : stored.order)
        if (const auto found = stored.parameters.find(id); found != stored.parameters.end())
            parameters_.push_back(found->second);
}

void GlobalStateRepository::Save() {
    Stored stored;
    for (const PersistedParameter& one : parameters_) {
        stored.parameters[one.id] = one;
        stored.order.push_back(one.id);
    }
    storage_.Save(stored);
}

// Replaces known values in place and appends new ones, which keeps each parameter at the position
// where it was first sent.
void GlobalStateRepository::Update(const std::vector<PersistedParameter>& sent) {
    for (const PersistedParameter& one : sent) {
        const auto known = std::ranges::find(parameters_, one.id, &PersistedParameter::id);
        if (known == parameters_.end())
            parameters_.push_back(one);
        else
            *known = one;
    }
    Save();
}

// Named parameters are checked by name only, because the definition holds no types for them. Saves
// only if something was removed.
void GlobalStateRepository::DoCleanup(const EventDefinition& globalState) {
    const auto isGone = [&](const PersistedParameter& one) {
        if (one.isNamed) return !std::ranges::count(globalState.defaultParamNames, one.id);
        const ParameterInfo* const info = globalState.GetParameter(one.id);
        return !info || info->parameterType != one.valueTypeName;
    };
    if (std::erase_if(parameters_, isGone)) Save();
}

// ---------------------------------------------------------------- the record
void GlobalState::LastFull::Members(MemberList& m) { m("timestamp", timestamp); }
void GlobalState::EventId::Members(MemberList& m) { m("eventId", eventId); }

// previous_ has loaded the stored values by now. Cleaning them here keeps WithPrevious from
// sending a parameter that the definition doesn't have, for which Store would find no slot.
GlobalState::GlobalState(const EventClasses& classes, const EventDefinitionRepository& definitions)
    : classes_(classes) {
    previous_.DoCleanup(definitions.GetEventDefinition(globalStateName));
}

// The check lets ReadAll use the result of FindGlobalState without testing for null.
Connection GlobalState::Register(const IStatefulParameter& parameter) {
    if (!classes_.FindGlobalState(parameter.GetName()))
        throw std::logic_error("The global state has no parameter " + parameter.GetName());
    return parameters_.Register(parameter);
}

// Runs for each event, so it doesn't encode values again that are set and haven't changed.
bool GlobalState::ReadAll() {
    const auto parameters = parameters_.All();
    // A different number of parameters counts as a change, which also covers one that was
    // unregistered. Entries are compared by position, so those that moved are encoded again, and
    // Changed sorts out the ones with equal values.
    bool isOther = now_.size() != parameters.size();
    now_.resize(parameters.size());
    for (std::size_t i = 0; i < parameters.size(); ++i) {
        const std::string name = parameters[i]->GetName();
        ParameterValue value = parameters[i]->GetValue();
        if (value.IsSet() && now_[i].stored.id == name && now_[i].parameter.Value == value)
            continue;
        isOther = true;
        const EventClasses::GlobalStateParameter& row = *classes_.FindGlobalState(name);
        // A value that isn't set is sent as the default of its type. It doesn't take the shortcut
        // above, so it makes ReadAll return true on each call, and Changed decides whether there's
        // really something to send.
        if (!value.IsSet()) value = DefaultOf(row.type);
        now_[i] = {{JsonSerializer::Encode(ToJson(value)), row.name,
                    std::string(TypeNameOf(row.type)), row.isNamed},
                   {.Id = row.name,
                    .ValueType = row.type,
                    .Value = std::move(value),
                    .IsNamed = row.isNamed,
                    .IsPersonal = row.isPersonal}};
    }
    return isOther;
}

// Works on a copy, since TakeDue moves the values out of the result while now_ has to stay whole
// for the next ReadAll. An entry is dropped only if JSON, id, type name and isNamed all equal a
// sent one.
std::vector<GlobalState::Current> GlobalState::Changed(std::vector<Current> all) const {
    std::erase_if(all, [&](const Current& one) {
        return std::ranges::count(previous_.GetAllPrevious(), one.stored);
    });
    return all;
}

// First the parameters that were sent before, with their current values, then new ones. Keeps
// parameters that are no longer registered.
std::vector<GlobalState::Current> GlobalState::WithPrevious(std::vector<Current> all) const {
    std::vector<Current> whole;
    for (const PersistedParameter& stored : previous_.GetAllPrevious()) {
        const auto now =
            std::ranges::find(all, stored.id, [](const Current& one) { return one.stored.id; });
        if (now != all.end()) {
            whole.push_back(std::move(*now));
            // What remains in the list after the loop are the parameters that were never sent.
            all.erase(now);
        } else {
            // Whether a value is personal isn't stored with it, so that comes from the table of
            // the classes.
            const auto* const row = classes_.FindGlobalState(stored.id);
            whole.push_back({stored,
                             {.Id = stored.id,
                              .ValueType = ParseParameterType(stored.valueTypeName),
                              .Value = ValueOf(stored),
                              .IsNamed = stored.isNamed,
                              .IsPersonal = row && row->isPersonal}});
        }
    }
    std::ranges::move(all, std::back_inserter(whole));
    return whole;
}

std::optional<analytics::Event> GlobalState::TakeDue(DateTime utcNow) {
    // Compares whole UTC days, not elapsed time: after a full record at 23:50, one at 00:05 is
    // full again. A clock that was set back to another day also leads to a full record.
    const bool isOther = ReadAll(),
               full = utcNow.ticks / ticksPerDay != lastFull_.ticks / ticksPerDay;
    if (!isOther && !full) return {};
    std::vector<Current> due = full ? WithPrevious(now_) : Changed(now_);
    if (due.empty() && !full) return {};

    analytics::Event event{globalStateName, {}, {}};
    std::vector<PersistedParameter> sent;
    for (Current& one : due) {
        sent.push_back(std::move(one.stored));
        auto& list = one.parameter.IsNamed ? event.NamedParameters : event.EncodedParameters;
        list.push_back(std::move(one.parameter));
    }
    event.NamedParameters.push_back({.Id = isFullGlobalStateName,
                                     .ValueType = ParameterType::Bool,
                                     .Value = {full},
                                     .IsNamed = true});
    // The values count as sent from here on, so the caller has to store the returned record. If it
    // were dropped, its changes wouldn't be sent again before they change once more or a full
    // record is due.
    previous_.Update(sent);
    if (full) lastFullStorage_.Save({lastFull_ = utcNow});
    // Saved so that events of the next run can refer to this record until there's a newer one.
    idStorage_.Save({id_ = NewGuid()});
    return event;
}
