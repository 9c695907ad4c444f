#include "MinigamePlayCommand.h"

#include "ILumoraMinigamesFlowsFactory.h"
#include "MinigamesVisit.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/MinigameLevelFlow.h"
#include "minigames/frame/MinigamePreloader.h"
#include "minigames/frame/MinigamesConsoleCommands.h"

namespace {
struct Wanted {
    Commands& commands;
    IMinigame& minigame;
    int level;  // from 0
};

Routine Play(Wanted wanted, IMinigamePreloader* preloader,
             ILumoraMinigamesFlowsFactory* flowsFactory,
             const MinigamesVisitServices* visitServices, const MinigameInPlay* inPlay) {
    preloader->PreloadMinigame(wanted.minigame, -1);
    while (preloader->IsPreloading(wanted.minigame)) co_yield NextStep;  // however long it takes
    if (!wanted.minigame.AssetsReady()) {
        wanted.commands.Fail(Format("The files of {0} couldn't be loaded", wanted.minigame.Id()));
        co_return;
    }
    if (wanted.level < 0 || wanted.level >= wanted.minigame.NumLevels()) {
        wanted.commands.Fail(Format("The level of {0} must be from 1 to {1}", wanted.minigame.Id(),
                                    wanted.minigame.NumLevels()));
        co_return;
    }
    PlayLevelData data;
    data.LevelIndex = wanted.level;
    data.MinigameID = wanted.minigame.Id();
    co_yield PlayMinigameLevel(&wanted.commands, visitServices, inPlay,
                               flowsFactory->CreatePlayLevelFlow(wanted.minigame, std::move(data)));
}
}  // namespace

Routine PlayMinigameLevel(Commands* commands, const MinigamesVisitServices* visitServices,
                          const MinigameInPlay* inPlay, std::shared_ptr<IFlow> level) {
    if (visitServices->flowStack.TraverseStack().size() > 1) {
        commands->Fail("Minigames can only be started from the main screen");
        co_return;
    }
    MinigamesVisit::Begin(*visitServices, std::move(level));
    do {
        co_yield NextStep;
        if (!visitServices->flowStack.IsFlowInStack<MinigamesVisit>()) {
            commands->Fail("The level can't be played. The log has the reason.");
            co_return;
        }
    } while (!inPlay->flow || !inPlay->flow->CurrentAttempt());
}

MinigamePlayCommand::MinigamePlayCommand(Commands& commands, IMinigamesRegistry& registry,
                                         IMinigamesModel& model, IMinigamePreloader& preloader,
                                         ILumoraMinigamesFlowsFactory& flowsFactory,
                                         const MinigamesVisitServices& visitServices,
                                         MinigameInPlay& inPlay) {
    const auto ids = [&registry] {
        std::vector<std::string> all;
        for (const IMinigame* const minigame : registry.IterateMinigames())
            all.push_back(minigame->Id());
        return all;
    };
    commands.Add("Minigames.Play", "Plays a level of a minigame, by default the next one",
                 {{"minigameId", ids}, {"level"}},
                 [&](std::string minigameId, std::optional<int> level) -> Routine {
                     IMinigame* const minigame =
                         MinigamesConsoleCommands::FindMinigame(commands, registry, minigameId);
                     if (!minigame) return {};
                     const int next = model.GetProgress(minigame);
                     return Play({commands, *minigame, level ? *level - 1 : next}, &preloader,
                                 &flowsFactory, &visitServices, &inPlay);
                 });
}
