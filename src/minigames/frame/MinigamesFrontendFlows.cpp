/*
 * Runs the screens around the minigames as nested flows: choose a minigame, choose a level, play
 * it, then choose a level again. A flow is a routine that yields to the next one, made by the
 * factory, and a choice comes back through an EnumeratorResult that the caller reads after the
 * flow has ended. Flows that show something first wait for the files and then turn the camera on
 * until they exit. The two selection views are shown between transitions, so the screen is covered
 * again when they close. A win is counted in PlayLevelFlow, once per flow.
 */
#include "MinigamesFrontendFlows.h"

#include "ILevelRequirementHandler.h"
#include "ILevelSelectView.h"
#include "IMinigameAnalytics.h"
#include "IMinigameSelectView.h"
#include "IMinigamesClientUIProvider.h"
#include "IMinigamesModel.h"
#include "IMinigamesRegistry.h"
#include "MinigamePreloader.h"
#include "foundation/flows/run_flow.h"
#include "foundation/log/log.h"
#include "minigames/frame/view/IMinigamesCamera.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

static constexpr LogCategory minigamesFrontendLog{"Minigames"};

namespace MinigamesFrontend {
namespace {
// Turns the camera on right away, but the caller must yield the result for it to be turned off at
// the caller's exit.
On EnableUntilExit(IMinigamesCamera& camera) {
    camera.SetEnabled(true);
    return OnExit([&camera] { camera.SetEnabled(false); });
}

// Uncovers the screen once the view is open, and covers it again before the view is closed, because
// nothing is drawn between two views.
Routine ShowBetweenCurtains(const Services* s, Ref<IView> view, Routine stay) {
    // Yielded before the push, so that the view is closed whichever way the routine ends.
    co_yield CloseAtExit(s->viewStack, view);
    co_yield s->viewStack.PushView(view, Animate::No);
    co_yield s->clientUIProvider.RemoveAllTransition();
    co_yield std::move(stay);
    co_yield s->clientUIProvider.ShowTransition();
}
}  // namespace

// ---------------------------------------------------------------- choosing
Routine MainFlow::Run() {
    co_yield EnableUntilExit(services_.camera);
    for (;;) {
        EnumeratorResult<GameSelectResult> selected;
        co_yield RunFlow(flowsFactory_.CreateGameSelectFlow(selected));
        // Null means that no minigame was chosen, which ends the whole loop.
        if (!selected.value.SelectedMinigame) co_return;
        EnumeratorResult<LevelSelectAndPlayResult> played;
        co_yield RunFlow(
            flowsFactory_.CreateLevelSelectAndPlayFlow(*selected.value.SelectedMinigame, played));
        if (played.value.Exit) co_return;
    }
}

Routine GameSelectFlow::Run() {
    result_.value = {};
    co_yield services_.preloader.LoadArtOf(services_.registry.IterateMinigames());
    co_yield EnableUntilExit(services_.camera);
    const Ref<IMinigameSelectView> view = services_.assetModel.CreateMinigameSelectView();
    view->Initialize(services_.registry);
    // Dismiss gives null as the answer and a choice gives the minigame, so both end the wait
    // below.
    ViewAnswer<IMinigame*> selected{{view->Dismiss, nullptr}};
    selected.AnswerWith(view->MiniGameSelected);
    co_yield ShowBetweenCurtains(&services_, view, WaitUntilAnswered(view, selected));
    result_.value.SelectedMinigame = selected.ValueOr(nullptr);
}

Routine LevelSelectAndPlayFlow::Run() {
    result_.value = {};
    co_yield services_.preloader.LoadArtOf({&minigame_});
    // Checked anew each round, because LoadArtOf may return before the files are there.
    while (minigame_.AssetsReady()) {
        EnumeratorResult<LevelSelectResult> selected;
        co_yield RunFlow(flowsFactory_.CreateLevelSelectFlow(minigame_, selected));
        result_.value.Exit = selected.value.Exit;
        // Exit leaves the minigames altogether, through MainFlow; a negative level only leads back
        // to the choice of minigame.
        if (selected.value.Exit || selected.value.LevelSelected < 0) co_return;
        PlayLevelData data;
        data.LevelIndex = selected.value.LevelSelected;
        data.MinigameID = minigame_.Id();
        co_yield RunFlow(flowsFactory_.CreatePlayLevelFlow(minigame_, std::move(data)));
    }
    Log::Warning(minigamesFrontendLog, "The files of {0} couldn't be loaded", minigame_.Id());
}

Routine LevelSelectFlow::Run() {
    result_.value = {};
    co_yield services_.preloader.LoadArtOf({&minigame_});
    co_yield EnableUntilExit(services_.camera);
    const Ref<ILevelSelectView> view = minigame_.CreateLevelSelectView();
    if (!view) co_return;
    EnumeratorResult<std::optional<int>> choice;
    view->Initialize(minigame_, services_.minigamesModel.GetProgress(&minigame_), choice);
    co_yield ShowBetweenCurtains(&services_, view, Choose(view, choice));
}

Routine LevelSelectFlow::Choose(Ref<ILevelSelectView> view,
                                EnumeratorResult<std::optional<int>> choice) {
    // Looks once per step for a choice that the view has put in. `continue` also goes through
    // NextStep, so the loop can't spin within one step.
    for (; view; co_yield NextStep) {
        if (!choice.value) continue;
        // Emptied as it's read, so that one choice is handled once and the view can give another.
        const int level = *std::exchange(choice.value, {});
        if (level < 0) co_return;
        // With 20 levels, 0 to 19 can be played. Winning level 19 can make the progress 20, and a
        // choice of 20 is ignored here.
        if (level >= minigame_.NumLevels()) continue;
        EnumeratorResult<LevelRequirementResult> requirements;
        co_yield services_.levelRequirementHandler.RequirementsMet({minigame_, level},
                                                                   requirements);
        result_.value.Exit = requirements.value.ExitMinigames;
        if (requirements.value.RequirementsWereMet) result_.value.LevelSelected = level;
        // If neither is set, the view stays open and the player may choose again.
        if (requirements.value.RequirementsWereMet || result_.value.Exit) co_return;
    }
}

// ---------------------------------------------------------------- playing
Routine PlayLevelFlow::Run() {
    co_yield services_.preloader.LoadArtOf({&minigame_});
    if (!minigame_.AssetsReady()) {
        Log::Warning(minigamesFrontendLog, "The files of {0} couldn't be loaded", minigame_.Id());
        playLevelData_.OnCantBePlayed();
        co_return;
    }
    co_yield EnableUntilExit(services_.camera);
    PlayLevelData data = playLevelData_;
    // Only the copy gets this callback. playLevelData_ keeps the caller's Won, which CountWin has
    // to call.
    data.Won = [this] { CountWin(); };
    EnumeratorResult<bool> won;
    services_.analytics.LevelStarted(minigame_.Id(), data.LevelIndex);
    co_yield minigame_.PlayLevel(std::move(data), won);
    services_.camera.SetEnabled(true);
    if (won)
        CountWin();  // in case the minigame hasn't called Won
    else
        services_.analytics.LevelAbandoned(minigame_.Id(), playLevelData_.LevelIndex);
}

// Only winning the next level raises the progress, not an earlier or a later one.
void PlayLevelFlow::CountWin() {
    // The minigame's callback and the result in Run can both report the same win; only the first
    // report counts.
    if (std::exchange(isWon_, true)) return;
    // Called before the progress is raised, so GetProgress still gives the old value inside this
    // callback.
    playLevelData_.Won();
    const int level = playLevelData_.LevelIndex;
    // With progress 4, winning level 4 makes it 5, while winning level 2 again leaves it at 4.
    if (services_.minigamesModel.GetProgress(&minigame_) == level)
        services_.minigamesModel.SetProgress(minigame_, level + 1);
    services_.analytics.LevelCompleted(minigame_.Id(), level);
    KorvanePlayerPrefs::WriteAtFrameEnd();  // the player may close the game now
}
}  // namespace MinigamesFrontend

// ---------------------------------------------------------------- the factory
std::shared_ptr<IFlow> MinigamesFrontendFlowsFactory::CreateMainFlow() {
    // Flows that start others get this factory and keep a reference to it, so it must outlive
    // them.
    return std::make_shared<MinigamesFrontend::MainFlow>(services_, *this);
}
std::shared_ptr<IFlow> MinigamesFrontendFlowsFactory::CreateLevelSelectAndPlayFlow(
    IMinigame& minigame, EnumeratorResult<LevelSelectAndPlayResult> result) {
    return std::make_shared<MinigamesFrontend::LevelSelectAndPlayFlow>(services_, minigame, *this,
                                                                       result);
}
std::shared_ptr<IFlow> MinigamesFrontendFlowsFactory::CreateGameSelectFlow(
    EnumeratorResult<GameSelectResult> result) {
    return std::make_shared<MinigamesFrontend::GameSelectFlow>(services_, result);
}
std::shared_ptr<IFlow> MinigamesFrontendFlowsFactory::CreatePlayLevelFlow(
    IMinigame& minigame, PlayLevelData playLevelData) {
    return std::make_shared<MinigamesFrontend::PlayLevelFlow>(services_, minigame,
                                                              std::move(playLevelData));
}
std::shared_ptr<IFlow> MinigamesFrontendFlowsFactory::CreateLevelSelectFlow(
    IMinigame& minigame, EnumeratorResult<LevelSelectResult> result) {
    return std::make_shared<MinigamesFrontend::LevelSelectFlow>(services_, minigame, result);
}
