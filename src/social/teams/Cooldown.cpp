#include "Cooldown.h"

#include "TeamEvents.h"
#include "foundation/text/numbers.h"

namespace teams {
Cooldown::Cooldown(std::function<double()> durationInSeconds, ILocalStorageString& storedEnd,
                   ITime& time, ITeamEvents& teamEvents)
    : duration_(std::move(durationInSeconds)),
      storedEnd_(storedEnd),
      time_(time),
      teamsInitialized_(teamEvents.TeamsInitialized.Connect([this] { Load(); })) {}

// If the stored end is too far away, for example because a clock was wrong, starts the waiting time
// again.
void Cooldown::Load() {
    cooldownEnd_ = {};
    if (const auto ticks = ReadNumber<std::int64_t>(storedEnd_.Load())) cooldownEnd_.ticks = *ticks;
    if (GetRemainingSeconds() > duration_()) Begin();
}

void Cooldown::EndAt(DateTime end) {
    cooldownEnd_ = end;
    storedEnd_.Save(std::to_string(end.ticks));
}
}  // namespace teams
