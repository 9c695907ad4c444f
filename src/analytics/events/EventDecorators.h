// Decorators fill in the parameters that all events of a class share, just before they are logged.
#pragma once
#include "AnalyticsEvent.h"
#include "foundation/events/event.h"

#include <memory>
#include <typeindex>
#include <vector>

struct IEventDecorator {
    virtual ~IEventDecorator() = default;
    virtual std::type_index EventClass() const = 0;
    virtual void DecorateIfFits(AnalyticsEvent& event) const = 0;
};

// For events of class T and of all that derive from it.
template <class T> struct EventDecorator : IEventDecorator {
    virtual void Decorate(T& event) const = 0;

    std::type_index EventClass() const final { return typeid(T); }
    void DecorateIfFits(AnalyticsEvent& event) const final {
        if (auto* const fitting = dynamic_cast<T*>(&event)) Decorate(*fitting);
    }
};

class DecoratorRegistry {
public:
    // The decorator stays registered while the connection is kept.
    Connection RegisterDecorator(const IEventDecorator& decorator);
    // Runs all decorators for one event class, then all for the next, in the order of registration.
    void InvokeDecorators(AnalyticsEvent& event) const;

private:
    struct Group {
        std::type_index eventClass;
        std::unique_ptr<Event<AnalyticsEvent&>> decorators;
    };
    std::vector<Group> groups_;
};
