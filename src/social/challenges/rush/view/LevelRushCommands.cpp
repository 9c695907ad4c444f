/*
 * Registers console commands that start, end, change and print a run. Tier numbers are typed and
 * printed from 1, while the state and the reward services count from 0. Commands that need a run
 * call IsActive first, which reports the failure itself, so they just return. Changes go through
 * the same state, progression and result services that the views read.
 */
#include "LevelRushClientSystem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "social/challenges/rush/LevelRushProgression.h"
#include "social/challenges/rush/LevelRushRewardFlows.h"

LevelRushCommands::LevelRushCommands(Commands& commands, const LevelRushCheats& cheats)
    : commands_(commands), services_(cheats) {
    AddRunCommands();
    AddLevelCommands();
}

void LevelRushCommands::AddRunCommands() {
    commands_.Add("LevelRush.TryActivate", "Attempts to activate the feature", [this] {
        // Goes through the feature activator, so that a successful start also unlocks the buttons.
        // Success is judged by the state afterwards, so the command doesn't fail if a run was
        // already active.
        services_.featureActivator.Run();
        if (!services_.activator.IsActive())
            commands_.Fail(
                "The mail run can't start: there is no run now, or the player's level is too low");
    });
    commands_.Add("LevelRush.TryDeactivate", "Attempts to deactivate the feature", [this] {
        if (!services_.activator.TryDeactivate())
            commands_.Fail("There is no mail run, or it isn't over yet");
    });
    commands_.Add("LevelRush.AreAssetsAvailable", "Queries to see if assets are available",
                  [this] { PrintLine(services_.assets.AreAssetsAvailable() ? "yes" : "no"); });
    commands_.Add("LevelRush.Print",
                  "Prints the run, the player's progress and the state of each letter box",
                  [this] { Print(); });
    commands_.Add("LevelRush.Claim", "Opens the letter box of a tier", {{"tierNumber"}},
                  [this](int tierNumber) { Claim(tierNumber); });
}

void LevelRushCommands::AddLevelCommands() {
    commands_.Add("LevelRush.SetTier", "Sets the current Tier Number", {{"tierNumber"}},
                  [this](int tierNumber) { SetTier(tierNumber); });
    commands_.Add("LevelRush.SetAttempts", "Sets the remaining Attempts", {{"amount"}},
                  [this](int amount) {
                      if (!IsActive()) return;
                      // Zero is refused along with negative amounts, so this command can't leave a
                      // run without attempts.
                      if (amount < 1) return commands_.Fail("The amount must be at least 1");
                      services_.state.Set([=](auto& run) { run.AttemptsRemaining = amount; });
                  });
    commands_.Add("LevelRush.AddLevelSuccess", "Simulates a level success", [this] {
        if (!IsActive()) return;
        services_.levelResult.InvokeLevelSucceeded();
        // Raised after the result is handed in, so that listeners which read the progress see it
        // as the level left it.
        services_.animatorEvents.PrepareAnimations.Raise();
    });
    commands_.Add("LevelRush.AddLevelFailure", "Simulates a level failure", [this] {
        if (!IsActive()) return;
        services_.levelResult.InvokeLevelFailed();
        services_.animatorEvents.PrepareAnimations.Raise();
    });
}

bool LevelRushCommands::IsActive() const {
    if (!services_.activator.IsActive()) commands_.Fail("No mail run is active");
    return services_.activator.IsActive();
}

// Also locks the letter boxes from this tier on again.
void LevelRushCommands::SetTier(int tierNumber) const {
    if (!IsActive()) return;
    // The upper limit is the tier count itself, not the last index, so that the finished state can
    // be set. With 5 tiers, 3 gives index 2, 0 gives index 0, and 6 or more gives index 5, which
    // Print shows as done.
    const int index = std::clamp(tierNumber - 1, 0, services_.rewards.TierCount());
    services_.state.Set([=](auto& run) {
        // For index 2, claimed tiers 0, 1, 2 and 3 shrink to 0 and 1.
        std::erase_if(run.TiersClaimed, [=](int claimed) { return claimed >= index; });
        run.CurrentTierIndex = index;
    });
    // Comes after the new tier is stored, so that the refill finds the run already in that tier.
    services_.progression.RefillAttempts();
}

// Without a run, IsActive has already failed the command, and the second message is skipped. Tier
// 1 is claimed as index 0.
void LevelRushCommands::Claim(int tierNumber) const {
    if (IsActive() && !services_.rewardFlows.Claim(tierNumber - 1))
        commands_.Fail(Format("There is nothing to claim in tier {0}", tierNumber));
}

void LevelRushCommands::Print() const {
    // Having no run is a valid answer here, so this asks the activator directly and the command
    // doesn't fail.
    if (!services_.activator.IsActive()) return PrintLine("run none");
    const ILevelRushProgression& at = services_.progression;
    const int tiers = services_.rewards.TierCount(), tier = at.CurrentTierIndex();
    PrintLine(Format("run {0} {1}", services_.activator.FeatureInstanceId(),
                     services_.activator.GetSecondsLeft()));
    // Index 2 of 5 prints "tier 3 of 5"; an index equal to the count has no tier left to name.
    PrintLine(tier < tiers ? Format("tier {0} of {1}", tier + 1, tiers) : "tier done");
    PrintLine(Format("won {0} of {1}", at.SuccessThisTier(), at.SuccessesRequiredThisTier()));
    PrintLine(Format("attempts {0} of {1}", at.AttemptsRemaining(), at.AttemptsAllowed()));
    PrintLine(Format("stage {0}", at.CurrentStage()));
    PrintRewards();
}

void LevelRushCommands::PrintRewards() const {
    // Indexed by the numeric value of Availability, so the order must match that enum.
    constexpr const char* states[] = {"locked", "claimable", "claimed"};
    for (const ViewReward& reward :
         CreateViewRewards(services_.state, services_.rewards, services_.progression))
        PrintLine(Format("reward {0} {1}", reward.TierIndex + 1, states[int(reward.Availability)]));
}
