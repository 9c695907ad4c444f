/*
 * Turns the skipped and completed events of dreams into analytics events. The logger remembers the
 * session id when a level starts, because the dream events carry just the id of the dream.
 * LogLevelEvent then fills in the rest from the assets, the rules and the main progress at that
 * moment.
 */
#include "VideoMatchLevelsAnalytics.h"

#include "IVideoMatchLevels.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

// Shared by both events, which differ just in what Info returns.
void VideoMatchLevelEvent::Members(MemberList& m) {
    m("VideoMatchLevelGroupId", VideoMatchLevelGroupId,
      "The id of a group that holds a given video match level.");
    m("LevelIndex", LevelIndex, "Index of the level asset played in the video match level.");
    m("LevelName", LevelName, "The name of the level asset file.");
    m("LevelSessionId", LevelSessionId, "The level session id used for the video match level.");
    m("MainProgression", MainProgression,
      "The level was skipped when the player was at main progression X.");
    m("IsProgressionBased", IsProgressionBased, "Is showing the level based on progression.");
}

EventInfo VideoMatchLevelCompletedEvent::Info() const {
    return {.name = "VideoMatchLevelCompletedEvent",
            .category = "VideoMatchLevels",
            .description = "This event is sent when a player completes a video match level."};
}

EventInfo VideoMatchLevelSkippedEvent::Info() const {
    return {.name = "VideoMatchLevelSkippedEvent",
            .category = "VideoMatchLevels",
            .description = "This event is sent when a player skips a video match level."};
}

// Both concrete classes are listed here, and a new kind of dream event has to be added as well.
void AddVideoMatchLevelEvents(EventClasses& events) {
    events.Add<VideoMatchLevelCompletedEvent>();
    events.Add<VideoMatchLevelSkippedEvent>();
}

VideoMatchLevelsEventLogger::VideoMatchLevelsEventLogger(
    const IVideoMatchLevelsAssets& assets, const IVideoMatchLevels& levels,
    const IMainProgressionModel& mainProgression, IAnalytics& analytics,
    IVideoMatchLevelsEvents& events, ILevelSessionEvents& sessions)
    : assets_(assets), levels_(levels), mainProgression_(mainProgression), analytics_(analytics) {
    // Stays empty until the first session starts.
    connections_.push_back(sessions.SessionStarted.Connect(
        [this](const ILevelSessionData& session) { sessionId_ = session.SessionId(); }));
    connections_.push_back(events.VideoMatchLevelWithIdSkipped.Connect(
        [this](const std::string& id) { LogLevelEvent(VideoMatchLevelSkippedEvent(), id); }));
    connections_.push_back(events.VideoMatchLevelWithIdCompleted.Connect(
        [this](const std::string& id) { LogLevelEvent(VideoMatchLevelCompletedEvent(), id); }));
}

// Takes the base class, so one method fills in both kinds. Info is virtual and still gives the
// name of the real event.
void VideoMatchLevelsEventLogger::LogLevelEvent(VideoMatchLevelEvent&& event,
                                                const std::string& id) const {
    event.VideoMatchLevelGroupId = id;
    event.LevelIndex = 0;
    // The assets keep this name after they let go of the board, so it doesn't matter whether they
    // handle the same event before this logger.
    event.LevelName = assets_.GetLastRetrievedLevelAssetName();
    event.LevelSessionId = sessionId_;
    event.MainProgression = mainProgression_.GetProgress();
    // Asks by id, because the available dream may already have been cleared by another listener.
    event.IsProgressionBased = levels_.IsLevelWithIdBasedOnProgressionRequirements(id);
    analytics_.LogEvent(event);
}
