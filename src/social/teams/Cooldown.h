// The waiting time after a player has asked the team for help. It's stored, so restarting the game
// doesn't shorten it.
#pragma once
#include "TeamClock.h"
#include "persistence/store/ILocalStorage.h"

#include <functional>

namespace teams {
struct ITeamEvents;

class Cooldown {
public:
    // durationInSeconds is called each time, because the configuration may change.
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
    DateTime cooldownEnd_;  // long ago until it's loaded
    const Connection teamsInitialized_;
};
}  // namespace teams
