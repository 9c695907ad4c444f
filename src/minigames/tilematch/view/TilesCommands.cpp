#include "TilesCommands.h"

#include "GameplayScene.h"
#include "TileMatchMinigame.h"
#include "engine/input/input.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/console/record_file.h"
#include "foundation/text/format.h"
#include "minigames/frame/view/MinigameFlowRunner.h"
#include "minigames/frame/view/MinigamePlayCommand.h"
#include "minigames/tilematch/TileMatchSolver.h"

namespace tiles {
namespace {
std::expected<TileMatchLevel, std::string> ReadTilesFrom(const std::string& file) {
    auto level = ReadRecordFile<TileMatchLevel>(file);
    if (!level) return level;
    NoSounds noSounds;
    const TileMatchGameConfig config;
    if (!TileMatchSolver(GameplayContext(*level, config, noSounds)).TryUntilWon())
        return std::unexpected(file + ": no way to win was found");
    return level;
}

bool IsOnTable(const TileController& tile) {
    return tile.Data.TileState == TileState::OnMap && tile.Pose.isVisible &&
           !tile.Data.CanNotSelectTile();
}

void Print(PlayedTiles& played) {
    static constexpr const char* states[] = {"playing", "won", "lost"};
    GameplayContext& game = played.context;
    PrintLine(Format("state {0}", states[int(game.gameManager.CurrentState)]));
    std::string tray = "tray";
    const TileList& taken = game.tileCollector.TileOrder;
    for (std::size_t i = 0; i < std::size_t(game.tileCollector.TotalSlots); ++i)
        tray += " " + (i < taken.size() ? taken[i]->Data.TileImgName : "-");
    PrintLine(tray);
    for (const TileController& tile : game.gameManager.TotalTileControllerOnMap) {
        if (!IsOnTable(tile)) continue;
        const Vector2 place = Vector2(tile.Data.MapPos) - played.Shift();
        const char* const state = tile.Data.IsCovered                   ? "covered"
                                  : game.gameController.IsBlocked(tile) ? "held"
                                                                        : "free";
        PrintLine(Format("tile {0} {1} {2} {3}", place.x, place.y, tile.Data.TileImgName, state));
    }
}

TileMatchAttempt* FindPlayedTiles(const MinigameInPlay& inPlay) {
    return inPlay.flow ? dynamic_cast<TileMatchAttempt*>(inPlay.flow->CurrentAttempt()) : nullptr;
}

Routine WaitUntilStill(std::shared_ptr<PlayedTiles> played) {
    do co_yield NextStep;
    while (!played->context.IsStill());
}

// Taps the cloth, as a player does. Fails if that is outside the window or behind a button.
Routine Tap(Commands* commands, std::shared_ptr<PlayedTiles> played, const TileController* tile,
            Vector2 onScreen) {
    input.MovePointer(onScreen);
    input.PressButton(PointerButton::Left);
    co_yield NextStep;
    input.PressButton(PointerButton::Left, false);
    co_yield NextStep;
    const bool isTaken = tile->IsTaken();
    co_yield WaitUntilStill(played);
    if (!isTaken) commands->Fail("The cloth can't be reached");
}

TileController* FindFree(const GameplayContext& game, Vector2 place) {
    const TileList& free = game.gameManager.TopLayerTiles;
    const auto found = std::ranges::find_if(free, [place](const TileController* tile) {
        return Length(Vector2(tile->Data.MapPos) - place) < 0.01f && !tile->IsTaken();
    });
    return found == free.end() ? nullptr : *found;
}

Routine Solve(Commands* commands, const MinigameInPlay* inPlay,
              std::shared_ptr<PlayedTiles> played) {
    co_yield WaitUntilStill(played);
    const auto solver = std::make_shared<TileMatchSolver>(played->context);
    for (int tries = 0; !solver->TryOnce(); ++tries) {
        if (tries == TileMatchSolver::maxTries) {
            commands->Fail("No way to win was found");
            co_return;
        }
        co_yield NextStep;
    }
    for (const Vector2 place : solver->Taps()) {
        const TileMatchAttempt* const attempt = FindPlayedTiles(*inPlay);
        const TileController* const tile = FindFree(played->context, place);
        if (!attempt || !tile) {
            commands->Fail("The level was changed in the meantime");
            co_return;
        }
        co_yield Tap(commands, played, tile, attempt->ToScreen(place));
    }
    PrintLine(Format("taps {0}", solver->Taps().size()));
}

NAMED_ENUM(SoundsAction, loop, stop, pause, resume)
void RunSoundsAction(AudioService& sounds, SoundsAction deed, const std::string& name) {
    switch (deed) {
        case SoundsAction::loop: return sounds.LoopSound(name, 1, 1);
        case SoundsAction::stop: return sounds.StopAllSound();
        case SoundsAction::pause: return sounds.PauseEverything();
        case SoundsAction::resume: return sounds.ResumeEverything();
    }
}

NAMED_ENUM(PoolsAction, print, clean)
void RunPoolsAction(ObjectPoolManager& pools, PoolsAction deed) {
    for (const std::string& name : pools.TemplateNames()) {
        if (deed == PoolsAction::clean) pools.CleanUpPooled(name);
        PrintLine(
            Format("pool {0} {1} {2}", name, pools.CountPooled(name), pools.CountSpawned(name)));
    }
}
}  // namespace

TilesCommands::TilesCommands(Commands& commands, TileMatchMiniGame& minigame,
                             MinigameInPlay& inPlay, LumoraMinigamesFlowsFactory& flowsFactory,
                             const MinigamesVisitServices& visitServices) {
    commands.Add("Tiles.Load", "Plays a level with cloths from a file", {{"file"}},
                 [&](std::string file) -> Routine {
                     auto level = ReadTilesFrom(file);
                     if (level)
                         return PlayMinigameLevel(
                             &commands, &visitServices, &inPlay,
                             flowsFactory.CreateFlow(minigame.CreateFlow(std::move(*level))));
                     commands.Fail(level.error());
                     return {};
                 });
    commands.Add("Tiles.Print", "Prints the state of the latest level with cloths", [&] {
        if (minigame.Latest())
            Print(*minigame.Latest());
        else
            commands.Fail("No level with cloths has been played yet");
    });
    const auto play = [&](auto deed) -> Routine {
        if (const TileMatchAttempt* const attempt = FindPlayedTiles(inPlay)) return deed(*attempt);
        commands.Fail("No level with cloths is being played");
        return {};
    };
    commands.Add("Tiles.Take", "Taps the free cloth in this place, and waits until nothing moves",
                 {{"x"}, {"y"}}, [&, play](float x, float y) {
                     return play([&](const TileMatchAttempt& attempt) -> Routine {
                         const auto& played = minigame.Latest();
                         const Vector2 place = Vector2{x, y} + played->Shift();
                         TileController* const tile = FindFree(played->context, place);
                         if (!tile)
                             commands.Fail(Format("No cloth is free at {0} {1}", x, y));
                         else if (played->context.gameController.IsBlocked(*tile))
                             commands.Fail(Format("The cloth at {0} {1} can't be taken yet", x, y));
                         else
                             return Tap(&commands, played, tile, attempt.ToScreen(place));
                         return {};
                     });
                 });
    commands.Add("Tiles.Solve", "Looks for a way to win from here, and plays it", [&, play] {
        return play(
            [&](const TileMatchAttempt&) { return Solve(&commands, &inPlay, minigame.Latest()); });
    });
    commands.Add(
        "Tiles.Sounds",
        "Plays a sound in a loop, stops all loops, or pauses and resumes everything",
        {{"deed"}, {"name"}}, [&, play](SoundsAction deed, std::optional<std::string> name) {
            return play([&](const TileMatchAttempt& attempt) -> Routine {
                try {
                    RunSoundsAction(attempt.Played().audioService, deed, name.value_or(""));
                } catch (const std::runtime_error& error) {
                    commands.Fail(error.what());
                }
                return {};
            });
        });
    commands.Add("Tiles.Pools",
                 "Prints how many copies of each template are waiting and in use, or destroys "
                 "those that are waiting",
                 {{"deed"}}, [&, play](std::optional<PoolsAction> deed) {
                     return play([&](const TileMatchAttempt&) -> Routine {
                         auto* const scene = NodeTree::Current().Root().FindBelow<GameplayScene>();
                         RunPoolsAction(*scene->Pool(), deed.value_or(PoolsAction::print));
                         return {};
                     });
                 });
}
}  // namespace tiles
