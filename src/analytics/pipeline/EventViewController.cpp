/*
 * Connects the logged events to the view while it's shown, and numbers them. EventPanel drives
 * this from its draw callback.
 */
#include "EventViewController.h"

#include "analytics/events/IAnalytics.h"
#include "engine/panels/panels.h"

void EventViewController::Show() {
    isShown_ = true;
    view_.SetEventCount(eventCount_);
    viewCloses_ = view_.OnClose.Connect([this] { Close(); });
    eventLogged_ = analytics_.EventLogged.Connect(
        [this](const analytics::Event& loggedEvent) { AddEvent(loggedEvent); });
}

// The count goes on after Close and Show, but events logged in between aren't counted.
void EventViewController::AddEvent(const analytics::Event& loggedEvent) {
    ++eventCount_;
    view_.SetEventCount(eventCount_);
    view_.AddEvent(loggedEvent, eventCount_);
}

void EventViewController::Close() {
    isShown_ = false;
    eventLogged_ = {};
    viewCloses_ = {};
    OnClose.Raise();
}

// ---------------------------------------------------------------- for developers
EventPanel::EventPanel(IAnalytics& analytics)
    : controller_(view_, analytics), panel_(Panels::Add("Events", [this] { Draw(); })) {}

void EventPanel::Draw() {
    // True only for the first draw. After a Close, the user has to press Show.
    if (!std::exchange(wasOpened_, true)) controller_.Show();
    if (controller_.IsShown())
        view_.Draw();
    else if (Panels::Button("Show"))
        controller_.Show();
}
