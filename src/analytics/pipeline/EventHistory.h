// What was logged in this run, for developers. Long games don't make it grow for ever.
#pragma once
#include "analytics/events/EventMembers.h"

#include <deque>
#include <map>

class EventHistory {
public:
    static constexpr std::size_t mostLatest = 250;

    void Add(const analytics::Event& event);
    // A line for each of the latest, the oldest first. Data about the player is masked.
    const std::deque<std::string>& Latest() const { return latest_; }
    const std::map<std::string, int>& Counts() const { return counts_; }  // of all, by their names

private:
    std::deque<std::string> latest_;
    std::map<std::string, int> counts_;
};
