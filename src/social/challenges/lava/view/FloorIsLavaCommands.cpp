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
    : commands_(commands), services_(cheats) {
    commands.Add("FloorIsLava.OpenMainView", "Opens the floor is lava main view", [this] {
        if (IsActive()) FloorIsLavaMainFlow::Open(services_.flowStack, services_.mainFlow);
    });
    commands.Add("FloorIsLava.IsActive", "Prints if the feature is active",
                 [this] { PrintYesOrNo(services_.activator.IsActive()); });
    commands.Add("FloorIsLava.CanShowButton", "Prints if the button can show",
                 [this] { PrintYesOrNo(services_.button.CanBeShown()); });
    commands.Add("FloorIsLava.AreAssetsAvailable", "Prints if the assets are available",
                 [this] { PrintYesOrNo(services_.assets.AreAssetsAvailable()); });
    commands.Add("FloorIsLava.StartSprint", "Starts the floor is lava sprint",
                 [this] { StartSprint(); });
    commands.Add("FloorIsLava.UpdateSprint", "Updates the lava run sprint",
                 [this] { UpdateSprint(); });
    commands.Add("FloorIsLava.Print",
                 "Prints the run, the sprint and the player's share of the prize",
                 [this] { Print(); });
}

bool FloorIsLavaCommandHandler::IsActive() const {
    if (!services_.activator.IsActive()) commands_.Fail("No run of the challenge is active");
    return services_.activator.IsActive();
}

void FloorIsLavaCommandHandler::StartSprint() const {
    if (!IsActive()) return;
    if (services_.time.HasActiveCooldownTimer())
        return commands_.Fail(Format("The pause lasts another {0} seconds",
                                     services_.time.GetCooldownTimeInSeconds()));
    services_.sprints.StartSprint();
}

void FloorIsLavaCommandHandler::UpdateSprint() const {
    if (!IsActive()) return;
    if (services_.progression.ProgressionState() != BattleRoyaleProgressionState::InProgress)
        return commands_.Fail("No sprint is running");
    const ProgressionData left = services_.dropRates.GetSurvivalRate();
    services_.animationState.TakeSnapshot();
    services_.sprints.UpdateSprint(left);
}

void FloorIsLavaCommandHandler::Print() const {
    if (!services_.activator.IsActive()) return PrintLine("run none");
    constexpr const char* states[] = {"ready", "running", "completed", "failed"};
    const IBattleRoyaleProgression& at = services_.progression;
    const GameItemsPackage share = services_.rewards.GetFinalReward();
    PrintLine(Format("run {0} {1}", services_.activator.FeatureInstanceId(),
                     services_.time.GetSecondsLeft()));
    PrintLine(Format("sprint {0}", states[int(at.ProgressionState())]));
    PrintLine(Format("attempt {0}", at.CurrentAttempt()));
    PrintLine(Format("levels {0} of {1}", at.Progress(), at.ProgressRequiredForCompletion()));
    PrintLine(Format("players {0} of {1}", at.NumberOfPlayersInCurrentRun(),
                     services_.featureData.GetMetaData().StartingNumberOfPlayers));
    PrintLine(Format("share {0}", share.items.empty() ? 0 : share.items.front().amount));
    PrintLine(services_.rewards.HasClaimedRewards() ? "prize paid" : "prize open");
    PrintLine(Format("pause {0}", services_.time.GetCooldownTimeInSeconds()));
}
