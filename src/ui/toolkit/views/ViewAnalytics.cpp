/*
 * Defines the analytics events for toolkit views and logs the one for a new top view. Each event
 * names itself in Info and lists its parameters in Members; AddToolkitViewEvents registers the
 * classes. ViewAnalytics listens to stack changes and compares the top view with the last one it
 * saw, so only a real change of the top view is logged.
 */
#include "ViewAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"

static constexpr const char* nameOfView = "Name of the view";
static constexpr const char* parametersOfView = "The parameters of the view, separated by commas";

EventInfo ViewLayerShownEvent::Info() const {
    return {.name = "viewLayerShown", .description = "Another view is on top now"};
}

void ViewLayerShownEvent::Members(MemberList& m) { m("ViewName", ViewName, nameOfView); }

EventInfo ViewShownEvent::Info() const {
    return {.name = "viewShown",
            .category = "ZenthraUI",
            .description = "A toolkit view has opened. Views can turn this event off"};
}

void ViewShownEvent::Members(MemberList& m) {
    m("ViewName", ViewName, nameOfView);
    m("ViewParams", ViewParams, parametersOfView);
}

EventInfo ViewClosedEvent::Info() const {
    return {.name = "viewClosed",
            .category = "ZenthraUI",
            .description = "A toolkit view has closed. Views can turn this event off"};
}

void ViewClosedEvent::Members(MemberList& m) {
    m("ViewName", ViewName, nameOfView);
    m("ViewButton", ViewButton, "The action that the last pressed button called");
    m("ViewParams", ViewParams, parametersOfView);
    m("SecondsOpen", SecondsOpen, "Seconds from when the view appeared until it closed");
}

void AddToolkitViewEvents(EventClasses& events) {
    events.Add<ViewLayerShownEvent>();
    events.Add<ViewShownEvent>();
    events.Add<ViewClosedEvent>();
}

// ---------------------------------------------------------------- the top view
// Only reacts to the main stack, because stacks from an IViewStackFactory raise the same events.
ViewAnalytics::ViewAnalytics(IViewStackEvents& events, const IViewStack& mainStack,
                             IAnalytics& analytics)
    : analytics_(analytics),
      mainStack_(mainStack),
      stackChanged_(events.StackChanged.Connect([this](IViewStack& stack) {
          if (&stack == &mainStack_) StackChanged(stack);
      })) {}

void ViewAnalytics::StackChanged(const IViewStack& stack) {
    const Ref<IView> top = stack.TopView();
    // A change further down the stack leaves the top view as it was and logs nothing.
    if (top == lastShownView_) return;
    // Stored even if it is null: when the stack has been empty and the same view comes back, it is
    // logged again.
    lastShownView_ = top;
    if (!top) return;
    ViewLayerShownEvent event;
    // This is the name of the view's root node, not of its class.
    event.ViewName = top->Root().name;
    analytics_.LogEvent(event);
}
