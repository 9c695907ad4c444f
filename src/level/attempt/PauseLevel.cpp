#include "PauseLevel.h"

#include "board/play/IVisualGameboardFacade.h"
#include "level/losing/PauseLevelViews.h"
#include "level/session/IConsequence.h"
#include "level/session/LevelPlayState.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace {
// ---------------------------------------------------------------- giving up
class AbandonLevelViewController : public IAbandonLevelViewController {
public:
    AbandonLevelViewController(IViewPresentation& viewPresentation, IConsequences& consequences)
        : viewPresentation_(viewPresentation), consequences_(consequences) {}

    AbandonLevelAction EndState() const override { return endState_; }
    Routine Run(LevelPlayState& playState, IVisualGameboardFacade& visuals) override {
        return ConfirmAbandoning(&playState, &visuals);
    }

private:
    Routine ConfirmAbandoning(LevelPlayState* playState, IVisualGameboardFacade* visuals) {
        endState_ = AbandonLevelAction::Undefined;
        if (!consequences_.HasAnyValidConsequences(playState->Context())) {
            playState->SetState(LevelState::Abandoned);
            co_return;
        }
        const Ref<AbandonLevelView> view =
            CreateView<AbandonLevelView>("LevelPlaying/AbandonLevelView");
        co_yield CloseAtExit(viewPresentation_, view);
        viewPresentation_.ShowView(*view);
        view->ShowConsequencePanel();
        co_yield consequences_.ShowConsequences(playState->Context(), *view);
        const ViewAnswer<AbandonLevelAction> answer{
            {view->AbandonClicked, AbandonLevelAction::Abandon},
            {view->KeepPlayingClicked, AbandonLevelAction::KeepPlaying},
            {visuals->OnUnpause, AbandonLevelAction::KeepPlaying}};
        co_yield WaitUntilAnswered(view, answer);
        endState_ = answer.ValueOr(AbandonLevelAction::Undefined);
        if (endState_ == AbandonLevelAction::Abandon) playState->SetState(LevelState::Abandoned);
    }

    IViewPresentation& viewPresentation_;
    IConsequences& consequences_;
    AbandonLevelAction endState_ = AbandonLevelAction::Undefined;
};

// ---------------------------------------------------------------- the pause
class PauseLevelViewController : public IPauseLevelViewController {
public:
    PauseLevelViewController(IAbandonLevelViewControllerFactory& abandonFactory,
                             IViewPresentation& viewPresentation)
        : abandonFactory_(abandonFactory), viewPresentation_(viewPresentation) {}

    Routine Run(LevelPlayState& playState, IVisualGameboardFacade& visuals) override {
        return Pause(&playState, &visuals);
    }

private:
    Routine Pause(LevelPlayState* playState, IVisualGameboardFacade* visuals) {
        playState->Pause();
        const Ref<PauseLevelView> view = CreateView<PauseLevelView>("LevelPlaying/PauseLevelView");
        co_yield CloseAtExit(viewPresentation_, view);
        viewPresentation_.ShowView(*view);
        co_yield view->AnimateIn();
        const ViewAnswer<bool> abandons{{view->AbandonClicked, true},
                                        {view->UnpauseClicked, false},
                                        {visuals->OnUnpause, false}};
        co_yield WaitUntilAnswered(view, abandons);
        if (abandons.ValueOr(false)) {
            const auto question = abandonFactory_.Create();
            co_yield question->Run(*playState, *visuals);
        }
        if (view) co_yield view->AnimateOut();
        visuals->Unpause();
        playState->Unpause();
    }

    IAbandonLevelViewControllerFactory& abandonFactory_;
    IViewPresentation& viewPresentation_;
};
}  // namespace

std::unique_ptr<IAbandonLevelViewController> AbandonLevelViewControllerFactory::Create() {
    return std::make_unique<AbandonLevelViewController>(viewPresentation_, consequences_);
}

std::unique_ptr<IPauseLevelViewController> PauseLevelViewControllerFactory::Create() {
    return std::make_unique<PauseLevelViewController>(abandonLevelViewControllerFactory_,
                                                      viewPresentation_);
}
