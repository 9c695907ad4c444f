#include "FloorIsLavaClock.h"

#include "social/challenges/elimination/IBattleRoyale.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"

FloorIsLavaClock::FloorIsLavaClock(IBattleRoyaleActivator& activator, const IBattleRoyaleTime& time,
                                   IBattleRoyaleEvents& events)
    : activator_(activator),
      time_(time),
      began_(activator.FeatureActivated.Connect([this](auto&) { Update(); })),
      failed_(events.SprintFailed.Connect([this] { Update(); })),
      started_(events.SprintStarted.Connect([this] { Update(); })),
      updated_(events.SprintUpdated.Connect([this] { Update(); })) {}

void FloorIsLavaClock::Update() {
    const bool isPause = time_.HasActiveCooldownTimer();
    const int secondsLeft = isPause                 ? time_.GetCooldownTimeInSeconds()
                            : activator_.IsActive() ? time_.GetSecondsLeft()
                                                    : 0;
    endTime_ = DateTime::UtcNow() + TimeSpan::FromSeconds(secondsLeft);
    endLabel_ = isPause ? L::Get("Ready") : L::Get("Ended");
}

std::string FloorIsLavaClock::GetTime() const {
    const TimeSpan remaining = endTime_ - DateTime::UtcNow();
    return remaining.TotalSeconds() > 0
               ? TimeFormattingUtility::GetSignificantShorthandTime(remaining)
               : endLabel_;
}
