/*
 * Groups decorators by event class and hands each event to every group; the decorators themselves
 * skip events that don't fit.
 */
#include "EventDecorators.h"

#include <algorithm>

Connection DecoratorRegistry::RegisterDecorator(const IEventDecorator& decorator) {
    auto group = std::ranges::find(groups_, decorator.EventClass(), &Group::eventClass);
    if (group == groups_.end())
        group = groups_.insert(
            group, {decorator.EventClass(), std::make_unique<Event<AnalyticsEvent&>>()});
    // The handler holds a reference, so the decorator must outlive its connection.
    return group->decorators->Connect(
        [&decorator](AnalyticsEvent& event) { decorator.DecorateIfFits(event); });
}

void DecoratorRegistry::InvokeDecorators(AnalyticsEvent& event) const {
    for (const Group& group : groups_) group.decorators->Raise(event);
}
