// Remembers what happened to the views, for developers.
#pragma once
#include "IViewStackEvents.h"

#include <deque>

class ViewFrameworkDebug {
public:
    explicit ViewFrameworkDebug(IViewPresentationEvents& events);

    void AddViewEvent(std::string text);
    std::string GetViewEvents() const;  // one per line, newest first

private:
    static constexpr std::size_t maxViewEvents = 100;
    std::deque<std::string> viewEvents_;
    Connection connections_[4];
};
