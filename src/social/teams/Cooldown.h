// Whoever has asked the team for help waits for some hours, also over restarts.
#pragma once
#include "TeamClock.h"
#include "persistence/store/ILocalStorage.h"

#include <functional>

namespace teams {
struct ITeamEvents;

class Cooldown {
public:
    // The duration is asked for each time: settings may change.
    Cooldown(std::function<double()> durationInSeconds, ILocalStorageString& storedEnd, ITime& time,
             ITeamEvents& teamEvents);

    void Begin() { EndAt(time_.GetCurrentTime() + TimeSpan::FromSeconds(duration_())); }
    void Clear() { EndAt(time_.GetCurrentTime()); }
    bool IsActive() const { return GetRemainingSeconds() > 0; }
    double GetRemainingSeconds() const {
        return (cooldownEnd_ - time_.GetCurrentTime()).TotalSeconds();
    }

private:
    void Load();
    void EndAt(DateTime end);

    const std::function<double()> duration_;
    ILocalStorageString& storedEnd_;
    ITime& time_;
    DateTime cooldownEnd_;  // long ago, until it is loaded
    const Connection teamsInitialized_;
};
}  // namespace teams
