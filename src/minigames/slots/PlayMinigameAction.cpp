#include "PlayMinigameAction.h"

#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/MinigamePreloader.h"
#include "story/cutscenes/Cutscene.h"

void PlayMinigameActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("gameId", GameId);
    m("levelIndex", LevelIndex, AtLeast(0, "From 0"));
    m("showPauseButton", ShowPauseButton);
    m("gameId2", FallbackGameId, "Played if gameId isn't ready");
}

namespace {
struct PlayedInScene {
    std::shared_ptr<Fiber> fiber;  // null before the minigame starts, and once the scene can go on
};

Routine WaitForEndOf(std::shared_ptr<Fiber> fiber) {
    while (!fiber->IsTerminated()) co_yield NextStep;
}

// The id under which a minigame in a scene is marked as paid, so that each one pays. The first one
// only has the id of the scene, as in older saves.
std::string PaymentId(const Cutscene& scene, const PlayMinigameActionData& data) {
    const bool isFirst = scene.GetFirstActionOfType<PlayMinigameActionData>() == &data;
    return isFirst || scene.Id.empty()
               ? scene.Id
               : Format("{0} {1} {2}", scene.Id, data.GameId, data.LevelIndex);
}
}  // namespace

Routine PlayMinigameActionLogic::Prepare(const PlayMinigameActionData& data, ActionRun&) {
    if (IMinigame* const minigame = registry_.TryGetMinigame(data.GameId))
        preloader_.PreloadMinigame(*minigame, data.LevelIndex);
    co_return;
}

bool PlayMinigameActionLogic::IsUserSkippable() const { return !slots_.AreMinigamesEnabled(); }

Routine PlayMinigameActionLogic::GetValidMinigame(std::string gameId, int levelIndex,
                                                  EnumeratorResult<IMinigame*> found) {
    constexpr float minigameTimeout = 1.5f, minigameLoadTimeStep = 0.1f;
    found.value = nullptr;
    IMinigame* const minigame = registry_.TryGetMinigame(gameId);
    if (!minigame || !slots_.AreMinigamesEnabled()) co_return;
    for (float timer = 0; !minigame->IsLevelReady(levelIndex) && timer <= minigameTimeout;
         timer += minigameLoadTimeStep) {
        preloader_.PreloadMinigame(*minigame, levelIndex);
        co_yield FiberHelper::Wait(minigameLoadTimeStep);
    }
    if (minigame->IsLevelReady(levelIndex)) found.value = minigame;
}

// The scene goes on as soon as the screen is about to be uncovered. The rest runs in the
// background.
Routine PlayMinigameActionLogic::Run(const PlayMinigameActionData& data, ActionRun& run) {
    EnumeratorResult<IMinigame*> found;
    co_yield GetValidMinigame(data.GameId, data.LevelIndex, found);
    if (!found.value) co_yield GetValidMinigame(data.FallbackGameId, data.LevelIndex, found);
    if (!found.value) {
        co_yield transitionController_.RemoveAllTransitionViews(Animate::Yes);
        co_return;
    }
    const auto isPlayed = std::make_shared<bool>(false);
    PlayMainProgressionMinigameData play;
    play.Minigame = found.value;
    play.OptionalLevelIndex = data.LevelIndex;
    play.ShowPreGameView = play.TakesScreen = false;
    play.EndTransitionStarted = [isPlayed] { *isPlayed = true; };
    play.ShowPauseButton = data.ShowPauseButton;
    play.SceneId = PaymentId(run.scene, data);

    auto& fiber = run.State<PlayedInScene>().fiber;
    fiber = std::make_shared<Fiber>(RunFlow(flowFactory_.Create(std::move(play))));
    while (!*isPlayed && !fiber->IsTerminated()) co_yield NextStep;
    FiberCtrl::Pool().Run(WaitForEndOf(std::exchange(fiber, nullptr)));
}

void PlayMinigameActionLogic::Cleanup(const PlayMinigameActionData&, ActionRun& run) {
    run.State<PlayedInScene>().fiber = nullptr;
}

bool PlayMinigameActionLogic::IsWaiting(const PlayMinigameActionData&, ActionRun& run) {
    return run.State<PlayedInScene>().fiber != nullptr;
}
