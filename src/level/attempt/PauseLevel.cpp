#include "PauseLevel.h"

#include "board/play/IVisualGameboardFacade.h"
#include "level/session/IConsequence.h"
#include "level/session/LevelPlayState.h"
#include "level/view/PauseLevelViews.h"
#include "ui/views/stack/IViewPresentation.h"

namespace {
enum class PauseLevelAction { Undefined, Abandon, Unpause };

// However a pause ends, its view goes.
On CloseAtExit(const Ref<IView>& view, IViewPresentation* presentation) {
    return OnExit([view, presentation] {
        if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
    });
}

// ---------------------------------------------------------------- giving up
class AbandonLevelViewController : public IAbandonLevelViewController {
public:
    AbandonLevelViewController(IViewPresentation& viewPresentation, IConsequences& consequences)
        : viewPresentation_(viewPresentation), consequences_(consequences) {}

    AbandonLevelAction EndState() const override { return endState_; }
    Routine Run(LevelPlayState& playState, IVisualGameboardFacade& visuals) override {
        return Ask(&playState, &visuals);
    }

private:
    Routine Ask(LevelPlayState* playState, IVisualGameboardFacade* visuals) {
        endState_ = AbandonLevelAction::Undefined;
        if (!consequences_.HasAnyValidConsequences(playState->Context())) {
            playState->SetState(LevelState::Abandoned);
            co_return;
        }
        const Ref<AbandonLevelView> view =
            CreateView<AbandonLevelView>("LevelPlaying/AbandonLevelView");
        co_yield CloseAtExit(Ref<IView>(view), &viewPresentation_);
        viewPresentation_.ShowView(*view);
        view->ShowConsequencePanel();
        co_yield consequences_.ShowConsequences(playState->Context(), *view);
        const auto answer = [this](AbandonLevelAction action) {
            return [this, action] { endState_ = action; };
        };
        const Connection abandon =
            view->AbandonClicked.Connect(answer(AbandonLevelAction::Abandon));
        const Connection keep =
            view->KeepPlayingClicked.Connect(answer(AbandonLevelAction::KeepPlaying));
        const Connection unpause =
            visuals->OnUnpause.Connect(answer(AbandonLevelAction::KeepPlaying));
        while (view && endState_ == AbandonLevelAction::Undefined) co_yield NextStep;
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
        auto choice = PauseLevelAction::Undefined;
        playState->Pause();
        const Ref<PauseLevelView> view = CreateView<PauseLevelView>("LevelPlaying/PauseLevelView");
        co_yield CloseAtExit(Ref<IView>(view), &viewPresentation_);
        viewPresentation_.ShowView(*view);
        co_yield view->AnimateIn();
        const auto choose = [&choice](PauseLevelAction action) {
            return [&choice, action] { choice = action; };
        };
        const Connection abandon = view->AbandonClicked.Connect(choose(PauseLevelAction::Abandon));
        const Connection resume = view->UnpauseClicked.Connect(choose(PauseLevelAction::Unpause));
        const Connection unpause = visuals->OnUnpause.Connect(choose(PauseLevelAction::Unpause));
        while (view && choice == PauseLevelAction::Undefined) co_yield NextStep;
        if (choice == PauseLevelAction::Abandon) {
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
