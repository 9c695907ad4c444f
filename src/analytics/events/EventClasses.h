// The table of all event classes. Modules fill it in their Register.cpp:
// events.Add<LifeUsedEvent>().
#pragma once
#include "EventMembers.h"

#include <memory>
#include <source_location>
#include <typeindex>

class EventClasses {
public:
    struct Class {
        EventInfo info;
        std::string module;  // the module that has added it: "level/metrics"
        std::type_index type;
        std::vector<analytics::Parameter> parameters;  // without values
        std::unique_ptr<AnalyticsEvent> (*make)();
    };
    struct GlobalStateParameter {
        std::string name;
        ParameterType type;
        bool isNamed = false;  // written under its own name, not in a slot
        const char* description = "";
        bool isPersonal = false;
    };

    // The program's own table.
    static EventClasses& All();

    // Throws if the name is taken, if a parameter appears twice, if a BasicEvent leaves out the
    // parameters of its base, or if the change reason is incomplete.
    template <class T> void Add(std::source_location addedAt = std::source_location::current()) {
        AddClass(T(), addedAt.file_name(),
                 [] { return std::unique_ptr<AnalyticsEvent>(std::make_unique<T>()); });
    }
    void AddGlobalState(GlobalStateParameter parameter);

    const Class* Find(const AnalyticsEvent& event) const;
    const Class* Find(std::string_view name) const;
    const std::vector<Class>& Classes() const { return classes_; }
    const std::vector<GlobalStateParameter>& GlobalState() const { return globalState_; }
    const GlobalStateParameter* FindGlobalState(std::string_view name) const;

private:
    void AddClass(const AnalyticsEvent& empty, std::string_view addedIn,
                  std::unique_ptr<AnalyticsEvent> (*make)());

    std::vector<Class> classes_;
    std::vector<GlobalStateParameter> globalState_;
};
