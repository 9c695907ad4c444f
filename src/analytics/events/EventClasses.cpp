/*
 * Checks each event class once, when it is added, and keeps the result in a table that is searched
 * by type or by name. AddClass gets an empty event, reads its info and its member list, and stores
 * them only after all checks have passed, so a rejected class leaves the table as it was. The
 * finders return pointers into vectors, which a later addition can invalidate.
 */
#include "EventClasses.h"

#include "foundation/text/strings.h"

#include <algorithm>
#include <stdexcept>

namespace {
// A text of nothing but spaces counts as empty, since it is trimmed first.
void CheckChangeReason(const ChangeReason& change) {
    const auto check = [](const char* text, const char* message) {
        if (Trim(text).empty()) throw std::invalid_argument(message);
    };
    check(change.reason,
          "Reason cannot be null or empty. You need to provide a description of why this event "
          "changed");
    check(change.developer,
          "Developer cannot be null or empty. You need to provide the name of the person who made "
          "the change");
    check(change.stakeholder,
          "Stakeholder cannot be null or empty. You need to provide the name of the person "
          "who requested the change");
}

void CheckParameters(const AnalyticsEvent& event,
                     const std::vector<analytics::Parameter>& parameters) {
    const std::string name = event.Info().name;
    // Compares each parameter with those before it, so the second of two equal ids is the one that
    // throws.
    for (auto one = parameters.begin(); one != parameters.end(); ++one)
        if (std::ranges::count(parameters.begin(), one, one->Id, &analytics::Parameter::Id))
            throw std::logic_error("The event " + name + " has two parameters named " + one->Id);
    // One parameter stands for the whole base: it is missing if an override of Members doesn't
    // call BasicEvent::Members. Whoever renames it there must rename it here.
    const bool complete = std::ranges::count(parameters, "FlowLocation", &analytics::Parameter::Id);
    if (dynamic_cast<const BasicEvent*>(&event) && !complete)
        throw std::logic_error("The event " + name + " leaves out the parameters of BasicEvent");
}

// Cuts off the path to the project, which is private: ".../src/level/metrics/Register.cpp" becomes
// "level/metrics".
std::string_view RoomOf(std::string_view file) {
    constexpr std::string_view sources = "src/";
    // Takes the last "src/", so a folder of that name above the project does no harm:
    // "/src/game/src/level/metrics/Register.cpp" still gives "level/metrics".
    if (const auto at = file.rfind(sources); at != file.npos)
        file.remove_prefix(at + sources.size());
    return file.substr(0, file.rfind('/'));
}
}  // namespace

EventClasses& EventClasses::All() {
    static EventClasses all;
    return all;
}

void EventClasses::AddClass(const AnalyticsEvent& empty, std::string_view addedIn,
                            std::unique_ptr<AnalyticsEvent> (*make)()) {
    const EventInfo info = empty.Info();
    if (Find(info.name))
        throw std::logic_error(std::string("There are two events named ") + info.name);
    if (info.changeReason) CheckChangeReason(*info.changeReason);
    auto parameters = MemberInfoUtils::GetAllProperties(empty);
    CheckParameters(empty, parameters);
    // The table describes the class, not one event, so values that the constructor has set are
    // dropped.
    for (analytics::Parameter& parameter : parameters) parameter.Value = {};
    // Copying info copies only the pointers to its texts, so these must live as long as the table,
    // as string literals do.
    classes_.push_back(
        {info, std::string(RoomOf(addedIn)), typeid(empty), std::move(parameters), make});
}

void EventClasses::AddGlobalState(GlobalStateParameter parameter) {
    if (FindGlobalState(parameter.name))
        throw std::logic_error("There are two global-state parameters named " + parameter.name);
    globalState_.push_back(std::move(parameter));
}

const EventClasses::Class* EventClasses::Find(const AnalyticsEvent& event) const {
    // Compares the dynamic type exactly: a class derived from a registered one isn't found unless
    // it was added itself.
    const auto found = std::ranges::find(classes_, std::type_index(typeid(event)), &Class::type);
    return found == classes_.end() ? nullptr : &*found;
}

const EventClasses::Class* EventClasses::Find(std::string_view name) const {
    const auto found =
        std::ranges::find_if(classes_, [&](const Class& one) { return one.info.name == name; });
    return found == classes_.end() ? nullptr : &*found;
}

const EventClasses::GlobalStateParameter* EventClasses::FindGlobalState(
    std::string_view name) const {
    const auto found = std::ranges::find(globalState_, name, &GlobalStateParameter::name);
    return found == globalState_.end() ? nullptr : &*found;
}
