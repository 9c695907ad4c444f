// The events that were logged in this run, for developers. Only the latest are kept in full.
#pragma once
#include "analytics/events/EventMembers.h"

#include <deque>
#include <map>

class EventHistory {
public:
    static constexpr std::size_t maxLatest = 250;

    void Add(const analytics::Event& event);
    // One line for each of the latest events, the oldest first. Personal data is masked.
    const std::deque<std::string>& Latest() const { return latest_; }
    const std::map<std::string, int>& Counts() const { return counts_; }  // of all events, by name

private:
    std::deque<std::string> latest_;
    std::map<std::string, int> counts_;
};
