#include "FloorIsLavaCommands.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "social/challenges/lava/FloorIsLavaDropRates.h"
#include "social/challenges/lava/FloorIsLavaFlows.h"
#include "social/challenges/lava/FloorIsLavaViewAnimationState.h"

static void PrintYesOrNo(bool isTrue) { PrintLine(isTrue ? "yes" : "no"); }

FloorIsLavaCommandHandler::FloorIsLavaCommandHandler(Commands& commands,
                                                     const FloorIsLavaCheats& cheats)
    : commands_(commands), c_(cheats) {
    commands.Add("FloorIsLava.OpenMainView", "Opens the floor is lava main view", [this] {
        if (IsActive()) FloorIsLavaMainFlow::Open(c_.flowStack, c_.mainFlow);
    });
    commands.Add("FloorIsLava.IsActive", "Prints if the feature is active",
                 [this] { PrintYesOrNo(c_.activator.IsActive()); });
    commands.Add("FloorIsLava.CanShowButton", "Prints if the button can show",
                 [this] { PrintYesOrNo(c_.button.CanBeShown()); });
    commands.Add("FloorIsLava.AreAssetsAvailable", "Prints if the assets are available",
                 [this] { PrintYesOrNo(c_.assets.AreAssetsAvailable()); });
    commands.Add("FloorIsLava.StartSprint", "Starts the floor is lava sprint",
                 [this] { StartSprint(); });
    commands.Add("FloorIsLava.UpdateSprint", "Updates the lava run sprint",
                 [this] { UpdateSprint(); });
    commands.Add("FloorIsLava.Print",
                 "Prints the run, the sprint and the player's share of the prize",
                 [this] { Print(); });
}

bool FloorIsLavaCommandHandler::IsActive() const {
    if (!c_.activator.IsActive()) commands_.Fail("No run of the challenge is active");
    return c_.activator.IsActive();
}

void FloorIsLavaCommandHandler::StartSprint() const {
    if (!IsActive()) return;
    if (c_.time.HasActiveCooldownTimer())
        return commands_.Fail(
            Format("The pause lasts another {0} seconds", c_.time.GetCooldownTimeInSeconds()));
    c_.sprints.StartSprint();
}

void FloorIsLavaCommandHandler::UpdateSprint() const {
    if (!IsActive()) return;
    if (c_.progression.ProgressionState() != BattleRoyaleProgressionState::InProgress)
        return commands_.Fail("No sprint is running");
    const ProgressionData left = c_.dropRates.GetSurvivalRate();
    c_.animationState.TakeSnapshot();
    c_.sprints.UpdateSprint(left);
}

void FloorIsLavaCommandHandler::Print() const {
    if (!c_.activator.IsActive()) return PrintLine("run none");
    constexpr const char* states[] = {"ready", "running", "completed", "failed"};
    const IBattleRoyaleProgression& at = c_.progression;
    const GameItemsPackage share = c_.rewards.GetFinalReward();
    PrintLine(Format("run {0} {1}", c_.activator.FeatureInstanceId(), c_.time.GetSecondsLeft()));
    PrintLine(Format("sprint {0}", states[int(at.ProgressionState())]));
    PrintLine(Format("attempt {0}", at.CurrentAttempt()));
    PrintLine(Format("levels {0} of {1}", at.Progress(), at.ProgressRequiredForCompletion()));
    PrintLine(Format("players {0} of {1}", at.NumberOfPlayersInCurrentRun(),
                     c_.featureData.GetMetaData().StartingNumberOfPlayers));
    PrintLine(Format("share {0}", share.items.empty() ? 0 : share.items.front().amount));
    PrintLine(c_.rewards.HasClaimedRewards() ? "prize paid" : "prize open");
    PrintLine(Format("pause {0}", c_.time.GetCooldownTimeInSeconds()));
}
