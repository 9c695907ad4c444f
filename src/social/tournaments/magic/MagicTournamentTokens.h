// Players get a token for each piece that their magic pieces hit. Tokens are counted for one
// attempt, and added to the total if it's won.
#pragma once
#include "MagicTournamentFeature.h"
#include "board/model/Coord.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "social/tournaments/timelimited/TimeLimitedTournamentCloud.h"

struct ILevelAttemptsTracker;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct IVisualReminders;

namespace tournaments {
// Tokens aren't in the inventory. They only have an item id so that views can show them.
struct MagicTournamentTokens {
    static constexpr auto GAME_ITEM_POINTS_NAME = "Tokens";
    static GameItemId Item() {
        return {MagicTournamentFeatureName::PASCAL_NAME, GAME_ITEM_POINTS_NAME};
    }
};

struct MagicTournamentEvents {
    Event<> ScoreUpdated;          // the service has accepted it
    Event<> RefreshFeatureButton;  // the button may have to show something else
};

class MagicTournamentScore : public ITimeLimitedTournamentScore {
public:
    explicit MagicTournamentScore(const ILevelRewardsModifiersMultiplierForCurrentAttempt& factor)
        : multiplier_(factor) {}
    int CurrentScore() const override { return currentScore_; }
    int FinalScore() const override { return currentScore_ * multiplier_.Multiplier(); }
    void Add(int amount) override { currentScore_ += amount; }
    void Reset() override { currentScore_ = 0; }

private:
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier_;
    int currentScore_ = 0;
};

// Counts the tokens on the board of an attempt until its result is decided. Magic pieces that go
// off after that aren't the player's doing.
class MagicTournamentGameboardListener {
public:
    MagicTournamentGameboardListener(ILevelSessionEvents& sessions,
                                     const ITimeLimitedTournamentModel& model,
                                     ITimeLimitedTournamentScore& score);

    Event<Coord, int> Collected;  // the magic piece's cell, and the number of tokens
    bool IsCounting() const { return isCounting_; }
    void Collect(Coord origin, int amount);

private:
    void Begin(const ILevelSessionData& session);

    const ITimeLimitedTournamentModel& model_;
    ITimeLimitedTournamentScore& score_;
    bool isCounting_ = false;
    Connection magicAttack_;
    const Connection attemptStarted_, finalResult_, sessionEnded_;
};

// Lists tokens among the items that double rewards multiply, so that views show it.
// MagicTournamentScore multiplies the tokens itself.
class MagicTournamentAffectedItems : public ILevelRewardsModifiersAffectedItemsProvider {
public:
    MagicTournamentAffectedItems(
        const ITimeLimitedTournamentModel& model,
        ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& registry)
        : model_(model) {
        registry.Register(*this);
    }
    std::vector<std::string> AffectedItems() const override {
        return model_.IsRunning() ? std::vector{ToText(MagicTournamentTokens::Item())}
                                  : std::vector<std::string>();
    }

private:
    const ITimeLimitedTournamentModel& model_;
};

// Makes the screen after a level show the new tokens.
class MagicTournamentTokensVisualReminder {
public:
    MagicTournamentTokensVisualReminder(IVisualReminders& reminders,
                                        ILevelRewardsModifiersAffectedItemsReminderWriter& affected)
        : reminders_(reminders), affectedItems_(affected) {}
    void AddReminder(int scoreBeforeIncrease, int scoreIncrease);

private:
    IVisualReminders& reminders_;
    ILevelRewardsModifiersAffectedItemsReminderWriter& affectedItems_;
};

// The score that the service would return, for runs that are simulated without it.
struct MagicTournamentScoreParamsCreator {
    const ITimeLimitedTournamentModel& model;
    const IMainProgressionModel& mainProgression;
    const ILevelAttemptsTracker& attempts;
    const ITimeLimitedTournamentFeatureDataRetriever& clock;

    Json CreateScoreParams() const;
};

struct MagicTournamentServices {
    ILevelSessionEvents& sessions;
    ITimeLimitedTournamentScore& score;
    ITimeLimitedTournamentCloud& cloud;
    const ITimeLimitedTournamentModel& model;
    MagicTournamentEvents& events;
    MagicTournamentTokensVisualReminder& reminder;
};

class MagicTournament : public ITimeLimitedTournament {
public:
    explicit MagicTournament(const MagicTournamentServices& services);

    std::string Id() const override { return MagicTournamentFeatureName::PASCAL_NAME; }
    Routine SubmitScore() override;
    Routine IncrementProgress(int) override { co_return; }
    void SubscribeScoreUpdateHook() override {}
    void UnsubscribeScoreUpdateHook() override {}
    void SubscribeProgressCountIncrementHook() override {}
    void UnsubscribeProgressCountIncrementHook() override {}

private:
    static Routine Send(ITimeLimitedTournamentCloud* cloud, int score,
                        MagicTournamentEvents* events);

    const MagicTournamentServices services_;
    const Connection finalResult_;
};
}  // namespace tournaments
