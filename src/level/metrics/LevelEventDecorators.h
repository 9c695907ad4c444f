// Decorators that add data about the current level to analytics events.
#pragma once
#include "LevelEvents.h"
#include "analytics/events/EventDecorators.h"
#include "boot/configuration/IConfigGetter.h"

#include <map>

class LevelRecordings;
struct LevelAnalyticsConfig;

// Adds the session's id to every BasicEvent during a session, even to one from the shop.
class LevelSessionIdDecorator : public EventDecorator<BasicEvent> {
public:
    void SetSessionId(std::optional<std::string> sessionId) { sessionId_ = std::move(sessionId); }
    void Decorate(BasicEvent& event) const override;

private:
    std::optional<std::string> sessionId_;
};

// Adds a recording of the attempt to some of the events about losing a level.
class LevelEndStateEventReplayDecorator : public EventDecorator<LevelFailedEvent> {
public:
    LevelEndStateEventReplayDecorator(const IConfigGetter<LevelAnalyticsConfig>& configGetter,
                                      LevelRecordings& recordings)
        : configGetter_(configGetter), recordings_(recordings) {}
    void Decorate(LevelFailedEvent& event) const override;

private:
    const IConfigGetter<LevelAnalyticsConfig>& configGetter_;
    LevelRecordings& recordings_;
    mutable std::map<std::string, int> levelRecordingCounts_;  // in this run of the program
};
