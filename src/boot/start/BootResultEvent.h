// Sent when boot has completed.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

struct BootResultEvent : AnalyticsEvent {
    BootResultEvent() = default;
    explicit BootResultEvent(bool previous) : DidCompleteBootstrappingPreviousSession(previous) {}

    RequiredParam<bool> DidCompleteBootstrappingPreviousSession;

    EventInfo Info() const override { return {.name = "bootResult"}; }
    void Members(MemberList& m) override;
};
