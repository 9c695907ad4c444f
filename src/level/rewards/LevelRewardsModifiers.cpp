#include "LevelRewardsModifiers.h"

#include "economy/grants/GameItemId.h"
#include "foundation/collections/contains.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

#include <algorithm>

LevelPlayingContextGetter::LevelPlayingContextGetter(ILevelSessionEvents& events) {
    for (auto* const event : {&events.SessionStarted, &events.AttemptStarted, &events.Continue,
                              &events.FinalResult, &events.SessionEnded})
        connections_.push_back(event->Connect([this](const ILevelSessionData& session) {
            lastReportedLevelPlayingContext_ = session.Context();
            LevelPlayingContextUpdated.Raise(*lastReportedLevelPlayingContext_);
        }));
}

// Must match the multipliers for coins in content/LevelPlayingContextRewards, otherwise the "x3"
// that players see before a hard level is wrong.
int LevelRewardsModifiersDifficultyMultiplier::Multiplier() const {
    const LevelPlayingContext* const context = context_.Context();
    if (!context) return 1;
    return context->IsDifficultyAFullMatch("Hard")       ? 3
           : context->IsDifficultyAFullMatch("VeryHard") ? 5
                                                         : 1;
}

// ---------------------------------------------------------------- which items
std::vector<std::string> LevelRewardsModifiersAffectedItems::AffectedItems() const {
    std::vector<std::string> all;
    for (const auto* const provider : providers_)
        std::ranges::move(provider->AffectedItems(), std::back_inserter(all));
    return all;
}

bool LevelRewardsModifiersAffectedItems::IsItemAffected(std::string_view itemId) const {
    const std::vector<std::string> all = AffectedItems();
    return Contains(all, itemId);
}

// ---------------------------------------------------------------- grants
static Connection SetFlagOnEvent(Event<const ILevelSessionData&>& event, bool& flag, bool value) {
    return event.Connect([&flag, value](const ILevelSessionData&) { flag = value; });
}

LevelRewardsModifiersGameItemModifier::LevelRewardsModifiersGameItemModifier(
    ILevelSessionEvents& events, const ILevelRewardsModifiersIsItemAffected& isItemAffected,
    const ILevelRewardsModifiersAmountModifier& amounts)
    : isItemAffected_(isItemAffected),
      amounts_(amounts),
      finalResult_(SetFlagOnEvent(events.FinalResult, isGrantingLevelRewards_, true)),
      rewardsGiven_(SetFlagOnEvent(events.RewardsGiven, isGrantingLevelRewards_, false)),
      sessionEnded_(SetFlagOnEvent(events.SessionEnded, isGrantingLevelRewards_, false)) {}

bool LevelRewardsModifiersGameItemModifier::CanModify(const GameItemId& gameItemId) const {
    return isGrantingLevelRewards_ && isItemAffected_.IsItemAffected(ToText(gameItemId));
}

GameItemAmount LevelRewardsModifiersGameItemModifier::Modify(
    const GameItemAmount& gameItemAmount) const {
    return {gameItemAmount.id, amounts_.Modify(gameItemAmount.amount)};
}

LevelRewardsModifiersAffectedItemsReminder::LevelRewardsModifiersAffectedItemsReminder(
    ILevelSessionEvents& events)
    : attemptStarted_(
          events.AttemptStarted.Connect([this](const ILevelSessionData&) { Clear(); })) {}

// ---------------------------------------------------------------- the module
LevelRewardsModifiersSystemComposer::LevelRewardsModifiersSystemComposer(
    ILevelSessionEvents& events, IGameItemModifiersRegistry& gameItemModifiers)
    : contextGetter(events),
      difficultyMultiplier(contextGetter),
      multiplierForCurrentAttempt(combinedMultiplierRegistry),
      amountModifier(multiplierForCurrentAttempt),
      affectedItemsReminder(events),
      gameItemModifier_(events, affectedItems, amountModifier) {
    gameItemModifiers.Register(gameItemModifier_);
}
