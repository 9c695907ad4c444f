/*
 * Runs the period in which level rewards are doubled. Consuming the item adds its amount in
 * seconds to one countdown, and the time tracker's expiry event comes back through the timer as
 * Deactivated. The level listener copies the active state when a session and an attempt start, so
 * a countdown that ends during an attempt doesn't take the doubling away from it. The composer
 * builds these parts and registers the consumer, the item info and the multiplier.
 */
#include "DoubleRewards.h"

#include "foundation/text/format.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/store/ITimeTracker.h"

#include <algorithm>

// ---------------------------------------------------------------- the countdown
ExpirableTimer::ExpirableTimer(ITimeTracker& timeTracker, std::string identifier)
    : timeTracker_(timeTracker),
      identifier_(std::move(identifier)),
      timerExpired_(timeTracker.TimerExpired.Connect([this](const ITimer& timer) {
          // The tracker reports other timers through the same event, so they're filtered out by
          // identifier.
          if (timer.GetIdentifier() == identifier_) Expired.Raise();
      })) {}

int ExpirableTimer::TimeLeftInSeconds() const {
    const auto timer = timeTracker_.GetTimer(identifier_);
    return timer ? int(timer->GetTimeLeftInSeconds()) : 0;
}

void ExpirableTimer::SetTimeLeftInSeconds(int seconds) {
    timeTracker_.AddTimer(identifier_, seconds);
}

DoubleRewardsActivation::DoubleRewardsActivation(ExpirableTimer& timer)
    : timer_(timer), expired_(timer.Expired.Connect([this] { Deactivated.Raise(); })) {}

void DoubleRewardsActivation::Activate(int seconds) {
    constexpr std::int64_t longest = std::numeric_limits<int>::max();
    // With 600 seconds left, another 900 make 1500. The sum is taken in 64 bits and capped, so a
    // huge grant can't wrap to a negative time.
    timer_.SetTimeLeftInSeconds(
        int(std::min(std::int64_t(timer_.TimeLeftInSeconds()) + seconds, longest)));
    // Raised for an extension too, so listeners must cope with it while already active.
    Activated.Raise();
}

// ---------------------------------------------------------------- levels
DoubleRewardsLevelSessionEventsListener::DoubleRewardsLevelSessionEventsListener(
    ILevelSessionEvents& levels, const IDoubleRewardsIsActiveRightNow& doubleRewards)
    : sessionStarted_(levels.SessionStarted.Connect([this, &doubleRewards](const auto&) {
          isActiveInCurrentSession_ = doubleRewards.IsActiveRightNow();
      })),
      attemptStarted_(levels.AttemptStarted.Connect([this, &doubleRewards](const auto&) {
          // Taken anew when an attempt starts, so a retry can be doubled even if the session began
          // without it.
          isActiveInCurrentAttempt_ = doubleRewards.IsActiveRightNow();
      })),
      sessionEnded_(levels.SessionEnded.Connect([this](const auto&) {
          isActiveInCurrentSession_ = isActiveInCurrentAttempt_ = false;
      })) {}

// ---------------------------------------------------------------- the item
std::expected<void, std::string> DoubleRewardsGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (itemAmount.id == DoubleRewardsGameItemConstants::Item) return {};
    return std::unexpected(
        Format("double rewards don't have the item \"{0}\"", ToText(itemAmount.id)));
}

std::expected<void, std::string> DoubleRewardsGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string&) {
    const auto taken = CanConsumeGameItem(itemAmount);
    if (taken) activation_.Activate(itemAmount.amount);
    return taken;
}

// ---------------------------------------------------------------- the module
DoubleRewardsSystemComposer::DoubleRewardsSystemComposer(
    ITimeTracker& timeTracker, IGameItemConsumerRegistry& consumers,
    IGameItemInfoProviderRegistry& infos, ILevelSessionEvents& levels,
    ILevelRewardsModifiersDifficultyMultiplierProvider& difficulty,
    ILevelRewardsModifiersCombinedMultiplierRegistry& multipliers)
    : expirableTimer(timeTracker, TIMER_ID),
      level(levels, activation),
      combinedMultiplier(difficulty, activation, level) {
    consumers.Register(consumer);
    infos.Register(info);
    multipliers.Register(combinedMultiplier);
}
