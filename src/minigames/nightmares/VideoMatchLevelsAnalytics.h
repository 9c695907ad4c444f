// Analytics events about dreams.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <vector>

class EventClasses;
struct IAnalytics;
struct ILevelSessionEvents;
struct IMainProgressionModel;
struct IVideoMatchLevels;
struct IVideoMatchLevelsAssets;
struct IVideoMatchLevelsEvents;

// The values that both dream events share. LogLevelEvent sets each of them before the event is
// sent.
struct VideoMatchLevelEvent : AnalyticsEvent {
    RequiredParam<std::string> VideoMatchLevelGroupId;
    RequiredParam<int> LevelIndex;
    RequiredParam<std::string> LevelName, LevelSessionId;
    RequiredParam<int> MainProgression;
    RequiredParam<bool> IsProgressionBased;

    void Members(MemberList& m) override;
};

// Adds no members, so the two kinds can be told apart by their Info alone.
struct VideoMatchLevelCompletedEvent final : VideoMatchLevelEvent {
    EventInfo Info() const override;
};
struct VideoMatchLevelSkippedEvent final : VideoMatchLevelEvent {
    EventInfo Info() const override;
};

// Works entirely through its connections: once it's built, nothing else needs to call it.
class VideoMatchLevelsEventLogger {
public:
    VideoMatchLevelsEventLogger(const IVideoMatchLevelsAssets& assets,
                                const IVideoMatchLevels& levels,
                                const IMainProgressionModel& mainProgression, IAnalytics& analytics,
                                IVideoMatchLevelsEvents& events, ILevelSessionEvents& sessions);

private:
    // Takes an rvalue, so each call gets a fresh event that it can fill in.
    void LogLevelEvent(VideoMatchLevelEvent&& event, const std::string& id) const;

    // These references are used whenever an event arrives, so the objects must outlive the logger.
    const IVideoMatchLevelsAssets& assets_;
    const IVideoMatchLevels& levels_;
    const IMainProgressionModel& mainProgression_;
    IAnalytics& analytics_;
    std::string sessionId_;  // of the latest level, whether it's a dream or not
    std::vector<Connection> connections_;
};

// The logger doesn't call this itself, so it has to be called separately.
void AddVideoMatchLevelEvents(EventClasses& events);
