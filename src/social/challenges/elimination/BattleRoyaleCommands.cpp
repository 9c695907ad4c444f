#include "BattleRoyaleCommands.h"

#include "BattleRoyaleState.h"
#include "foundation/console/commands.h"

static constexpr LogCategory cheatsLog{"BattleRoyale cheats"};

BattleRoyaleCommands::BattleRoyaleCommands(Commands& commands, IBattleRoyaleActivator& activator,
                                           BattleRoyalePersistedState& state,
                                           IBattleRoyaleSprintAggregate& sprints)
    : commands_(commands), activator_(activator), state_(state), sprints_(sprints) {
    commands.Add("BattleRoyale.TryActivate", "Attempts to activate the feature",
                 [this] { TryActivate(); });
    commands.Add("BattleRoyale.TryDeactivate", "Attempts to deactivate the feature", [this] {
        const bool ends = activator_.ShouldDeactivate();
        if (ends) activator_.Deactivate();
        Log::Info(cheatsLog, "BattleRoyale deactivated = {0}", ends);
        if (!ends) commands_.Fail("There is no run, or it isn't over yet");
    });
    commands.Add("BattleRoyale.SetSuccess", "Set to success", [this] { SetSuccess(); });
    commands.Add(
        "BattleRoyale.SetCurrentNumberOfPlayers", "Sets current number of players",
        {{"numberOfPlayers"}}, [this](int numberOfPlayers) {
            if (!IsActive()) return;
            if (numberOfPlayers < 1) return commands_.Fail("The number must be at least 1");
            state_.Set([=](auto& run) { run.NumberOfPlayersInCurrentRun = numberOfPlayers; });
        });
    commands.Add("BattleRoyale.SetSuccessIndex", "Sets current number of successes",
                 {{"successIndex"}}, [this](int successIndex) {
                     if (!IsActive()) return;
                     if (successIndex < 0) return commands_.Fail("The number must not be negative");
                     state_.Set([=](auto& run) { run.Progress = successIndex; });
                 });
}

// Also succeeds if a run is already active.
void BattleRoyaleCommands::TryActivate() const {
    const bool begins = activator_.ShouldActivate();
    if (begins) activator_.Activate();
    Log::Info(cheatsLog, "BattleRoyale activated = {0}", begins);
    if (!activator_.IsActive())
        commands_.Fail(
            "The challenge can't start: there is no run now, or the player's level is too low");
}

void BattleRoyaleCommands::SetSuccess() const {
    if (!IsActive()) return;
    sprints_.StartSprint();
    state_.Set([](auto& run) { run.NumberOfPlayersInCurrentRun = run.Progress = 6; });
}

bool BattleRoyaleCommands::IsActive() const {
    if (!activator_.IsActive()) commands_.Fail("No run of the challenge is active");
    return activator_.IsActive();
}
