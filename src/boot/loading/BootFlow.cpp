#include "BootFlow.h"

#include "BootPlayButtonControl.h"
#include "BootViewContent.h"
#include "LoadingPerformanceAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/ShowUntil.h"

Routine BootFlow::Run() {
    services_.fullScreenManager.PushInstantly(shared_from_this());
    services_.analytics.LoadingScreenShown("Boot");
    isRecorded_ = true;
    const Ref<BootView> view = CreateView<BootView>("BootFlow/BootView");
    view->Initialize(progress_, services_.analytics,
                     services_.playButtonControl.EnablePlayButton());
    co_yield ShowDuring(services_.viewStack, view, Load(view));
}

Routine BootFlow::Load(Ref<BootView> view) {
    while (!isLoadingComplete_()) co_yield NextStep;

    LiveProfilerHooks::LogBootComplete();
    services_.events.BootCompleted.Raise();
    EnumeratorResult<std::string> viewCutscene;
    co_yield services_.bootViewContentController.LoadBootCharacterCutscene(viewCutscene);
    const bool waitsForPlayer = services_.playButtonControl.EnablePlayButton();
    view->LoadingFinished(waitsForPlayer ? BootView::PlayButton::Yes : BootView::PlayButton::No,
                          viewCutscene.value);
    services_.analytics.LoadingScreenRemoved();  // analytics must be notified of the full bar first
    isRecorded_ = false;
    if (waitsForPlayer)
        co_yield services_.lifeCycle.WaitForPlayer(
            WaitUntilAnswered(view, ViewAnswer<bool>{{view->StartClicked, true}}));

    // Not animated, because it shows the same place as this screen.
    co_yield services_.transitionController.ShowTransitionView(TransitionLocation::BootFlow, "", "",
                                                               Animate::No);
}

void BootFlow::OnExit() {
    if (std::exchange(isRecorded_, false)) services_.analytics.LoadingScreenRemoved();
}
