/*
 * Each handler does what moves the game on from its view: it triggers something on the view or
 * calls a service of the game, with pauses around it. A view can close during a pause, so a Ref is
 * tested again before it's used. Once a handler returns, the test looks up the top view afresh.
 */
#include "StressTestHandlers.h"

#include "economy/lives/ILivesRules.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/flow.h"
#include "level/flow/ILevelFlowFactory.h"
#include "level/flow/LevelFlow.h"
#include "level/widgets/CheatBehaviour.h"
#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "story/cutscenes/ISkipController.h"

using FiberHelper::Wait;

// Players don't see the cheat buttons, so they are shown first.
Routine GameViewHandler::Handle(Ref<GameView> view) {
    const Ref<CheatBehaviour> cheats = view->Root().FindBelow<CheatBehaviour>(Search::All);
    if (!cheats) co_return;
    cheats->Owner().SetActive(true);
    while (cheats && !cheats->Owner().Active()) co_yield NextStep;
    if (cheats) cheats->ClickedCheatComplete();
    co_yield Wait(2);
}

Routine MainViewHandler::Handle(Ref<MainView>) {
    co_yield Wait(2.5f);
    // Leaves the view alone while a level flow is in progress or a pop-up can still come. If the
    // view stays on top, the test runs this handler again and checks anew.
    if (flowStack_.IsFlowInStack<LevelFlow>() || placementsInvoker_.CanRun()) co_return;
    co_yield Wait(1.5f);
    flowStack_.Push(levelFlowFactory_.Create());
    co_yield Wait(0.25f);
}

Routine MainPreGameViewHandler::Handle(Ref<MainPreGameView> view) {
    co_yield Wait(0.5f);
    if (view) view->Play.Raise();
    co_yield Wait(0.5f);
}

Routine PlayCutsceneViewHandler::Handle(Ref<PlayCutsceneView>) {
    co_yield Wait(1);
    skipController_.RequestSkip();
}

// Raises the event directly, because the view may not let players skip yet.
Routine LevelCompletedBreakerViewHandler::Handle(Ref<LevelCompletedBreakerView> view) {
    co_yield Wait(1);
    if (view) view->Skipped.Raise();
    co_yield Wait(2);
}

Routine LevelCompletedViewHandler::Handle(Ref<LevelCompletedView> view) {
    co_yield Wait(0.5f);
    if (view) view->Owner().Call("ClickedContinue");
    co_yield Wait(3);
}

Routine SpecialOfferViewHandler::Handle(Ref<LumoraSpecialOfferView> view) {
    co_yield Wait(0.5f);
    if (view) view->OnDismissButtonClicked.Raise();
    co_yield Wait(0.5f);
    // Reached with a view only if dismissing didn't close it, as with a present. An offer that has
    // closed leaves the Ref empty and is not accepted.
    if (view) view->OnAcceptButtonClicked.Raise();
    co_yield Wait(1);
}

// The free life is paid for with a rewarded video, which has to play to its end.
Routine LivesViewHandler::Handle(Ref<LivesView> view) {
    co_yield Wait(0.5f);
    if (!view) co_return;
    // Waiting wouldn't bring a life, so the reason is reported at once instead of letting the
    // watch for hangs run out.
    if (!livesRules_.IsFreeLivesAvailable())
        co_return stressTest_.HangDetected.Raise(
            "The player has no lives left, and can't get a free one now");
    view->FreeLivesClicked.Raise();
    constexpr float lengthOfFilms = 4;  // more than townFilmSeconds in EditorAdProviders.h
    // Returning sooner would let the test handle this view a second time while the film still
    // plays.
    co_yield Wait(lengthOfFilms);
}

// Makes one touch per run. A parcel that is still on top after opening gets its second touch when
// the test runs this handler again.
Routine RewardViewHandler::Handle(Ref<RewardView> view) {
    co_yield Wait(0.5f);
    if (view) view->InvokeOpenClicked();
}
