/*
 * Adds console commands that read and change minigame progress, set the speed of time and end the
 * level in play. The constructor does the work: it hands lambdas to Commands, which keep
 * references to the constructor's arguments, so those services must live as long as the commands
 * can run. Levels are typed and printed from 1 but kept from 0, and the commands convert between
 * the two. MinigameInPlay is read when a command runs, so a forced win or loss goes to the level
 * that's current then.
 */
#include "MinigamesConsoleCommands.h"

#include "IMinigamesModel.h"
#include "IMinigamesRegistry.h"
#include "MinigameLevelFlow.h"
#include "MinigamePreloader.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
// Waits for the files first, because the number of levels is printed only for loaded minigames.
// Those still loading after the wait are shown with 0 levels and "away".
Routine PrintMinigames(IMinigamePreloader* preloader, IMinigamesRegistry* registry,
                       const IMinigamesModel* model) {
    co_yield preloader->LoadArtOf(registry->IterateMinigames());
    for (const IMinigame* const minigame : registry->IterateMinigames()) {
        const bool isHere = minigame->AssetsReady();
        // With progress 4 and 30 levels loaded, the line is the id followed by 5 30 here.
        PrintLine(Format("{0} {1} {2} {3}", minigame->Id(), model->GetProgress(minigame) + 1,
                         isHere ? minigame->NumLevels() : 0, isHere ? "here" : "away"));
    }
}

void ForceLevelResult(Commands& commands, const MinigameInPlay& inPlay, AttemptState state) {
    // Both the flow and its attempt may be null; either way the command fails instead of quietly
    // doing nothing.
    IMinigameAttempt* const attempt = inPlay.flow ? inPlay.flow->CurrentAttempt() : nullptr;
    if (attempt)
        attempt->ForceResult(state);
    else
        commands.Fail("No level of a minigame is being played");
}
}  // namespace

IMinigame* MinigamesConsoleCommands::FindMinigame(Commands& commands,
                                                  const IMinigamesRegistry& registry,
                                                  const std::string& id) {
    IMinigame* const minigame = registry.TryGetMinigame(id);
    if (!minigame) commands.Fail("No minigame with id " + id + " found");
    return minigame;
}

MinigamesConsoleCommands::MinigamesConsoleCommands(Commands& commands, IMinigamesRegistry& registry,
                                                   IMinigamesModel& model,
                                                   IMinigamePreloader& preloader,
                                                   MinigameInPlay& inPlay) {
    const auto ids = [&registry] {
        std::vector<std::string> all;
        for (const IMinigame* const minigame : registry.IterateMinigames())
            all.push_back(minigame->Id());
        return all;
    };
    commands.Add("Minigames.Cheats", "Enable cheats", {{"enabled"}},
                 [](bool enabled) { MinigamesCheats::Enabled = enabled; });
    commands.Add("Time.Scale", "Sets how fast time passes", {{"time"}}, [&](float time) {
        // Both ends are allowed. NaN fails both comparisons and so gets the error.
        if (time >= 0 && time <= 100)
            frameClock.scale = time;
        else
            commands.Fail("The speed must be from 0 to 100");
    });
    commands.Add("Minigames.Level", "Set level progress for a minigame",
                 {{"minigameId", ids}, {"level"}}, [&](std::string minigameId, int level) {
                     // Level 5 is stored as 4; 0 and below count as level 1, which is stored as 0.
                     if (const auto* const minigame = FindMinigame(commands, registry, minigameId))
                         model.SetProgress(*minigame, std::max(level, 1) - 1);
                 });
    commands.Add("Minigames.GetLevel", "Prints the next level of a minigame", {{"minigameId", ids}},
                 [&](std::string minigameId) {
                     // typeid looks at the object behind the reference, so this prints the name of
                     // its class, not the id.
                     if (const auto* const minigame = FindMinigame(commands, registry, minigameId))
                         PrintLine(Format("{0} current level:{1}", SimpleNameOf(typeid(*minigame)),
                                          model.GetProgress(minigame) + 1));
                 });
    commands.Add("Minigames.Print",
                 "Prints each minigame with its next level and its number of levels",
                 [&] { return PrintMinigames(&preloader, &registry, &model); });
    commands.Add("Minigames.Win", "Wins the current level of a minigame",
                 [&] { ForceLevelResult(commands, inPlay, AttemptState::Won); });
    commands.Add("Minigames.Lose", "Loses the current level of a minigame",
                 [&] { ForceLevelResult(commands, inPlay, AttemptState::Lost); });
}
