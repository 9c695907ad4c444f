// The implementation of IDoubleRewards.h.
#pragma once
#include "IDoubleRewards.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "level/rewards/ILevelRewardsModifiers.h"

struct ILevelSessionEvents;
struct ITimeTracker;

namespace DoubleRewardsGameItemConstants {
inline constexpr std::string_view DOMAIN_ID = "DoubleRewards";
// Compared as a whole by the consumer, so another item in the same domain is refused.
inline const GameItemId Item{"DoubleRewards", "DoubleRewards"};
}  // namespace DoubleRewardsGameItemConstants

// ---------------------------------------------------------------- the countdown
// A timer in the time tracker, so it keeps running while the game is closed.
class ExpirableTimer : public IExpirableTimerReader {
public:
    ExpirableTimer(ITimeTracker& timeTracker, std::string identifier);
    int TimeLeftInSeconds() const override;
    // Sets the remaining time instead of adding to it. Callers that want to extend the countdown
    // must add TimeLeftInSeconds themselves, as Activate does.
    void SetTimeLeftInSeconds(int seconds);

private:
    ITimeTracker& timeTracker_;
    // Declared before the connection, whose callback compares against it.
    const std::string identifier_;
    const Connection timerExpired_;
};

// Turns the countdown into an on/off state with events. It has no flag of its own, so a countdown
// already running when this is constructed counts as active without Activated having been raised.
class DoubleRewardsActivation : public IDoubleRewardsActivation,
                                public IDoubleRewardsActivationEvents,
                                public IDoubleRewardsIsActiveRightNow {
public:
    explicit DoubleRewardsActivation(ExpirableTimer& timer);
    void Activate(int seconds) override;
    bool IsActiveRightNow() const override { return timer_.TimeLeftInSeconds() > 0; }

private:
    ExpirableTimer& timer_;
    const Connection expired_;
};

// ---------------------------------------------------------------- when rewards are doubled
class DoubleRewardsLevelSessionEventsListener : public IDoubleRewardsIsActiveInCurrentSession,
                                                public IDoubleRewardsIsActiveInCurrentAttempt {
public:
    // doubleRewards isn't kept as a member, but two of the callbacks hold a reference to it, so it
    // must outlive the connections.
    DoubleRewardsLevelSessionEventsListener(ILevelSessionEvents& levels,
                                            const IDoubleRewardsIsActiveRightNow& doubleRewards);
    bool IsActiveInCurrentSession() const override { return isActiveInCurrentSession_; }
    bool IsActiveInCurrentAttempt() const override { return isActiveInCurrentAttempt_; }

private:
    // Set by the start events and cleared together when the session ends. Declared before the
    // connections, so they're initialised before a callback could write to them.
    bool isActiveInCurrentSession_ = false, isActiveInCurrentAttempt_ = false;
    const Connection sessionStarted_, attemptStarted_, sessionEnded_;
};

// The three methods differ just in which doubling state they ask for: the live one, or the one
// recorded when the session or the attempt began. The difficulty's multiplier isn't recorded but
// read at the time of the call.
class LevelRewardsModifiersDoubleRewardsCombinedMultiplier
    : public ILevelRewardsModifiersCombinedMultiplier {
public:
    LevelRewardsModifiersDoubleRewardsCombinedMultiplier(
        const ILevelRewardsModifiersDifficultyMultiplierProvider& difficulty,
        const IDoubleRewardsIsActiveRightNow& rightNow,
        const DoubleRewardsLevelSessionEventsListener& level)
        : difficulty_(difficulty), doubleRewards_(rightNow), levelSession_(level) {}

    int MultiplierRightNow() const override {
        return MultiplierFor(doubleRewards_.IsActiveRightNow());
    }
    int MultiplierInCurrentSession() const override {
        return MultiplierFor(levelSession_.IsActiveInCurrentSession());
    }
    int MultiplierInCurrentAttempt() const override {
        return MultiplierFor(levelSession_.IsActiveInCurrentAttempt());
    }

private:
    // Must stay a multiple of the difficulty's: MainRewardsMergedRewardsHandlerForDoubleRewards
    // divides by that to find out how much of a reward came from double rewards.
    int MultiplierFor(bool isDoubled) const {
        // With a difficulty multiplier of 3, this gives 6 while doubled and 3 otherwise; 6 / 3
        // then yields exactly 2.
        return difficulty_.Multiplier() * (isDoubled ? 2 : 1);
    }

    const ILevelRewardsModifiersDifficultyMultiplierProvider& difficulty_;
    const IDoubleRewardsIsActiveRightNow& doubleRewards_;
    const DoubleRewardsLevelSessionEventsListener& levelSession_;
};

// ---------------------------------------------------------------- the item
class DoubleRewardsGameItemConsumer : public IGameItemConsumer {
public:
    explicit DoubleRewardsGameItemConsumer(IDoubleRewardsActivation& activation)
        : activation_(activation) {}
    std::string DomainId() const override {
        return std::string(DoubleRewardsGameItemConstants::DOMAIN_ID);
    }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    // Fails with the same message as CanConsumeGameItem, and in that case doesn't touch the
    // countdown.
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;

private:
    IDoubleRewardsActivation& activation_;
};

struct DoubleRewardsGameItemInfoProvider : IGameItemInfoProvider {
    std::string DomainId() const override {
        return std::string(DoubleRewardsGameItemConstants::DOMAIN_ID);
    }
    std::vector<GameItemInfo> GetItemInfos() const override {
        return {{"DoubleRewards", "DoubleRewards"}};
    }
};

// Owns the parts, which refer to each other by reference. Their order of declaration is the order
// of construction: the timer, the activation that listens to it, then what uses the activation. A
// copied or moved object would have references into the old one.
struct DoubleRewardsSystemComposer {
    // Identifies the countdown in the tracker. Under a new name, countdowns that are still running
    // wouldn't be found.
    static constexpr auto TIMER_ID = "DoubleRewardsTimer";

    DoubleRewardsSystemComposer(ITimeTracker& timeTracker, IGameItemConsumerRegistry& consumers,
                                IGameItemInfoProviderRegistry& infos, ILevelSessionEvents& levels,
                                ILevelRewardsModifiersDifficultyMultiplierProvider& difficulty,
                                ILevelRewardsModifiersCombinedMultiplierRegistry& multipliers);

    ExpirableTimer expirableTimer;
    DoubleRewardsActivation activation{expirableTimer};
    DoubleRewardsGameItemConsumer consumer{activation};
    DoubleRewardsGameItemInfoProvider info;
    DoubleRewardsLevelSessionEventsListener level;
    LevelRewardsModifiersDoubleRewardsCombinedMultiplier combinedMultiplier;
};
