#include "MinigamesMainProgressionConsoleCommands.h"

#include "engine/host/host.h"
#include "foundation/console/commands.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/MinigamesConsoleCommands.h"

namespace {
NAMED_ENUM(SlotsSwitch, on, off)
}

MinigamesMainProgressionConsoleCommands::MinigamesMainProgressionConsoleCommands(
    Commands& commands, IMinigameMainProgressionModel& model, const IMinigamesRegistry& registry) {
    // If the game was started with commands, minigames are off until a command turns them on.
    // Otherwise a minigame might come before the level that "Level 31" asks for.
    if (Host::Current().IsUnattended()) model.SetMinigamesEnabled(false);
    commands.Add(
        "Minigames.Slots", "Turns minigames between levels and in scenes on or off", {{"switch"}},
        [&model](SlotsSwitch wanted) { model.SetMinigamesEnabled(wanted == SlotsSwitch::on); });
    const auto ids = [&registry] {
        std::vector<std::string> all;
        for (const IMinigame* const minigame : registry.IterateMinigames())
            all.push_back(minigame->Id());
        return all;
    };
    commands.Add("Minigames.ForceMinigame", "Foce a minigame disregarding main level progress",
                 {{"minigameId", ids}}, [&](std::optional<std::string> minigameId) {
                     const std::string id = minigameId.value_or("");
                     const bool isKnown = id.empty() || MinigamesConsoleCommands::FindMinigame(
                                                            commands, registry, id);
                     model.SetForcedMinigame(isKnown ? id : "");
                     if (isKnown) model.SetMinigamesEnabled(true);
                 });
}
