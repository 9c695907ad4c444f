/*
 * Adds data about the current level to analytics events: the session's id to basic events, and a
 * recording to some events about lost levels. A recording must pass a switch, a random draw and a
 * limit for its level, in that order.
 */
#include "LevelEventDecorators.h"

#include "LevelAnalyticsConfig.h"
#include "board/play/LevelRecordings.h"
#include "foundation/random/random.h"

void LevelAnalyticsConfig::Members(MemberList& m) {
    m("LevelFailReplaysEnabled", LevelFailReplaysEnabled, "Replay Kill switch");
    m("LevelFailReplayFrequencyPercent", LevelFailReplayFrequencyPercent,
      "How often we send a fail replay");
    m("MaxReplaysPerLevelPerSession", MaxReplaysPerLevelPerSession,
      "How many times a replay will be sent from the same client for the same level per boot of "
      "the app");
}

void LevelSessionIdDecorator::Decorate(BasicEvent& event) const {
    event.SetLevelPlayingParameters(sessionId_);
}

void LevelEndStateEventReplayDecorator::Decorate(LevelFailedEvent& event) const {
    const auto config = configGetter_.Get();
    // The setting is a fraction despite its name: with 0.25, a draw of 0.1 goes on and one of 0.6
    // stops here.
    if (!config->LevelFailReplaysEnabled ||
        VellumRandom().GetNextFloat() > config->LevelFailReplayFrequencyPercent)
        return;
    const std::string level = recordings_.GetCurrentLevel();
    if (level.empty()) return;
    // A level seen for the first time starts at 0. Only events that reach this point are counted,
    // so with a limit of 3 the fourth one for a level gets no recording.
    int& count = levelRecordingCounts_[level];
    if (count >= config->MaxReplaysPerLevelPerSession) return;
    ++count;
    event.LevelRecording = recordings_.GetCurrentRecording();
}
