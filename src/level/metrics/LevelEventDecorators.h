// What events are told of the level that is being played.
#pragma once
#include "LevelEvents.h"
#include "analytics/events/EventDecorators.h"
#include "boot/configuration/IConfigGetter.h"

#include <map>

class LevelRecordings;
struct LevelAnalyticsConfig;

// Marks every event between the start of a session and its end, also one from the shop.
class LevelSessionIdDecorator : public EventDecorator<BasicEvent> {
public:
    void SetSessionId(std::optional<std::string> sessionId) { sessionId_ = std::move(sessionId); }
    void Decorate(BasicEvent& event) const override;

private:
    std::optional<std::string> sessionId_;
};

// Adds the recording to some of the lost levels.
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
