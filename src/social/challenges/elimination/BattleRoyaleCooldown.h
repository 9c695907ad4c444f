// The pause after a lost sprint. It also runs while the game is closed.
#pragma once
#include "persistence/store/ITimeTracker.h"

class BattleRoyaleCooldown {
public:
    static constexpr auto timerIdentifier = "attempt_failed";

    explicit BattleRoyaleCooldown(ITimeTracker& timeTracker)
        : timeTracker_(timeTracker),
          timerExpired_(timeTracker.TimerExpired.Connect([this](auto& timer) {
              if (timer.GetIdentifier() == timerIdentifier) Expired.Raise();
          })) {}

    Event<> Expired;

    bool IsActive() const { return timeTracker_.HasTimer(timerIdentifier); }
    int GetSecondsLeft() const {
        const auto timer = timeTracker_.GetTimer(timerIdentifier);
        return timer ? int(timer->GetTimeLeftInSeconds()) : 0;
    }
    void Start(int durationInSeconds) {  // does nothing if the pause is already running
        if (!IsActive()) timeTracker_.AddTimer(timerIdentifier, durationInSeconds);
    }
    void Stop() {
        if (const auto timer = timeTracker_.GetTimer(timerIdentifier))
            timeTracker_.RemoveTimer(*timer);
    }

private:
    ITimeTracker& timeTracker_;
    const Connection timerExpired_;
};
