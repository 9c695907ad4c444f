// Logs an analytics event whenever another view is on top, whatever kind of view it is.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"

class EventClasses;
struct IAnalytics;
struct IView;
struct IViewStack;
struct IViewStackEvents;

// Logged by ViewAnalytics for views of any kind, while the two events below are about toolkit
// views.
struct ViewLayerShownEvent : AnalyticsEvent {
    RequiredParam<std::string> ViewName;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ViewShownEvent : AnalyticsEvent {
    RequiredParam<std::string> ViewName;
    OptionalParam<std::string> ViewParams;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ViewClosedEvent : AnalyticsEvent {
    RequiredParam<std::string> ViewName, ViewButton;
    OptionalParam<std::string> ViewParams;
    OptionalParam<int> SecondsOpen;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddToolkitViewEvents(EventClasses& events);

class ViewAnalytics {
public:
    ViewAnalytics(IViewStackEvents& events, const IViewStack& mainStack, IAnalytics& analytics);

private:
    void StackChanged(const IViewStack& stack);

    IAnalytics& analytics_;
    // Compared by address with the stack in each event, so it must be the same object that raises
    // them, and it must outlive this one.
    const IViewStack& mainStack_;
    // Null before the first view and after the stack has become empty.
    Ref<IView> lastShownView_;
    // Declared last, so that it is initialised after the references that its callback uses.
    Connection stackChanged_;
};
