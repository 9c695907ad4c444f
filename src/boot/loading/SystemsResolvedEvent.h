// Reports how long it took to build the modules.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

struct SystemsResolvedEvent : AnalyticsEvent {
    SystemsResolvedEvent() = default;
    explicit SystemsResolvedEvent(std::string constructionTimes)
        : ConstructionTimes(std::move(constructionTimes)) {}

    RequiredParam<std::string> ConstructionTimes;

    EventInfo Info() const override { return {.name = "systemsResolved"}; }
    void Members(MemberList& m) override;
};
