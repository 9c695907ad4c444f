#include "ViewFrameworkDebug.h"

ViewFrameworkDebug::ViewFrameworkDebug(IViewPresentationEvents& events) {
    const auto record = [this](Event<IView&>& event, const char* name) {
        return event.Connect(
            [this, name](IView& view) { AddViewEvent(name + (":" + view.Root().name)); });
    };
    connections_[0] = record(events.ViewDidHide, "ViewDidHide");
    connections_[1] = record(events.ViewDidShow, "ViewDidShow");
    connections_[2] = record(events.ViewWillHide, "ViewWillHide");
    connections_[3] = record(events.ViewWillShow, "ViewWillShow");
}

void ViewFrameworkDebug::AddViewEvent(std::string text) {
    viewEvents_.push_back(std::move(text));
    if (viewEvents_.size() > maxViewEvents) viewEvents_.pop_front();
}

std::string ViewFrameworkDebug::GetViewEvents() const {
    std::string text;
    for (const std::string& event : viewEvents_) text.insert(0, event + "\n");
    return text;
}
