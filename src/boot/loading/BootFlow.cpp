#include "BootFlow.h"

#include "BootPlayButtonControl.h"
#include "BootViewContent.h"
#include "LoadingPerformanceAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/ShowUntil.h"

Routine BootFlow::Run() {
    s_.fullScreenManager.PushInstantly(shared_from_this());
    s_.analytics.LoadingScreenShown("Boot");
    isRecorded_ = true;
    const Ref<BootView> view = CreateView<BootView>("BootFlow/BootView");
    view->Initialize(progress_, s_.analytics, s_.playButtonControl.EnablePlayButton());
    co_yield ShowDuring(s_.viewStack, view, Load(view));
}

Routine BootFlow::Load(Ref<BootView> view) {
    while (!isLoadingComplete_()) co_yield NextStep;

    LiveProfilerHooks::LogBootComplete();
    s_.events.BootCompleted.Raise();
    EnumeratorResult<std::string> viewCutscene;
    co_yield s_.bootViewContentController.LoadBootCharacterCutscene(viewCutscene);
    const bool waitsForPlayer = s_.playButtonControl.EnablePlayButton();
    view->LoadingFinished(waitsForPlayer ? BootView::PlayButton::Yes : BootView::PlayButton::No,
                          viewCutscene.value);
    s_.analytics.LoadingScreenRemoved();  // analytics must be notified of the full bar first
    isRecorded_ = false;
    if (waitsForPlayer)
        co_yield s_.lifeCycle.WaitForPlayer(
            UntilAnswered(view, ViewAnswer<bool>{{view->StartClicked, true}}));

    // Not animated, because it shows the same place as this screen.
    co_yield s_.transitionController.ShowTransitionView(TransitionLocation::BootFlow, "", "",
                                                        Animate::No);
}

void BootFlow::OnExit() {
    if (std::exchange(isRecorded_, false)) s_.analytics.LoadingScreenRemoved();
}
