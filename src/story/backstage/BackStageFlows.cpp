#include "BackStageFlows.h"

#include "BackStageAnalytics.h"
#include "BackStageCharacterAnimator.h"
#include "BackStageMainView.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/run_flow.h"
#include "mainflow/IMainViewController.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/ICharactersController.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- the factory
std::shared_ptr<IFlow> BackstageFlowsFactory::CreateLoadFlow() const {
    return std::make_shared<LoadBackStageFlow>(*this);
}
std::shared_ptr<IFlow> BackstageFlowsFactory::CreateMainFlow() const {
    return std::make_shared<BackStageMainFlow>(*this);
}
std::shared_ptr<IFlow> BackstageFlowsFactory::CreatePresenterWardrobeFlow(
    std::shared_ptr<Character> character) const {
    return std::make_shared<PresenterWardrobeFlow>(wardrobe, std::move(character), tutorialModel,
                                                   animatorHandler);
}
std::shared_ptr<IFlow> BackstageFlowsFactory::CreateLockedCharacterFlow(
    std::shared_ptr<Character> character, const BackStageLockStatus& status) const {
    return std::make_shared<BackStageLockedStatusFlow>(std::move(character), status, assets,
                                                       services.viewStack);
}

Routine LoadBackStageFlow::Run() {
    result_.value = true;
    co_return;
}

void LoadBackStageFlow::OnExit() {
    if (result_.value) flowsFactory_.services.flowStack.Push(flowsFactory_.CreateMainFlow());
}

// ---------------------------------------------------------------- the visit
// Shows the main screen again, however the visit ends.
Routine BackStageMainFlow::Run() {
    s_.mainViewController.DisableMainView();
    co_yield ::OnExit([self = shared_from_this()] {
        if (self->mainView_) {
            self->s_.viewStack.RemoveView(*self->mainView_);
            self->mainView_->Root().Destroy();
        }
        self->s_.mainViewController.EnableMainView();
    });
    // If the flow is cut short, a separate fiber gives the screen back and removes the curtain,
    // because a handler can't wait for that.
    co_yield OnTerminate([self = shared_from_this()] {
        FiberCtrl::Pool().Run([](std::shared_ptr<BackStageMainFlow> flow) -> Routine {
            if (flow->s_.fullScreenManager.Top() == flow) co_yield flow->s_.fullScreenManager.Pop();
            co_yield flow->s_.transitionController.RemoveAllTransitionViews(Animate::Yes);
        }(self));
    });
    co_yield ShowCurtain();
    co_yield s_.fullScreenManager.Push(shared_from_this());
    f_.analytics.OnEnterBackStage();
    co_yield OpenView();
    co_yield SetupScene();
    SetupPresenterButtons();
    co_yield s_.transitionController.RemoveAllTransitionViews(Animate::Yes);
    co_yield LetChoose();
    co_yield Leave();
}

void BackStageMainFlow::OnExit() { f_.analytics.OnExitBackStage(); }

Routine BackStageMainFlow::ScreenAcquired() {
    shouldQuit_ = false;
    co_return;
}

Routine BackStageMainFlow::ShowCurtain() const {
    return s_.transitionController.ShowTransitionView(TransitionViewType::Circles, "", "",
                                                      Animate::Yes);
}

Routine BackStageMainFlow::OpenView() {
    mainView_ = f_.assets.CreateBackStageMainView();
    listening_.push_back(mainView_->BackButtonPressed.Connect([this] { shouldQuit_ = true; }));
    listening_.push_back(mainView_->CharacterSelected.Connect(
        [this](const std::shared_ptr<Character>& character) { selected_ = character; }));
    return s_.viewStack.PushView(mainView_, Animate::Yes);
}

// Also starts the idle movements, which would otherwise only begin after somebody has been dressed.
Routine BackStageMainFlow::SetupScene() const {
    co_yield s_.backgroundCutsceneController.StartCutsceneFromId(
        f_.assets.GetBackStageSetup().backstageMainFlowCutscene);
    s_.locationCamera.SetActive(true);
    co_yield NextStep;
    f_.animatorHandler.SetRandomIdlesEnabled(true);
}

void BackStageMainFlow::SetupPresenterButtons() const {
    if (!mainView_) return;
    for (const auto& [id] : f_.assets.GetBackStageSetup().backStageCustomizableCharacters) {
        Node* const person = s_.characterPlacementController.GetPlacedCharacter(id);
        auto character = person ? s_.charactersController.GetCharacter(id) : nullptr;
        if (!character) continue;
        const BackStageLockStatus status = f_.unlockModel.GetCharacterStatus(*character);
        mainView_->AddPresenterButton(std::move(character), status, *person, s_.locationCamera);
    }
}

Routine BackStageMainFlow::LetChoose() {
    while (mainView_) {
        if (selected_) {
            co_yield CharacterSelectedFlow(selected_);
            selected_ = nullptr;
            if (shouldQuit_) co_return;
        } else if (shouldQuit_) {
            co_return;
        }
        co_yield NextStep;
    }
}

Routine BackStageMainFlow::CharacterSelectedFlow(std::shared_ptr<Character> character) const {
    const BackStageLockStatus status = f_.unlockModel.GetCharacterStatus(*character);
    f_.analytics.OnBackStageCharacterSelect(*character, status);
    if (!status.IsOpen()) co_return;
    mainView_->Root().SetActive(false);
    co_yield ::OnExit([view = mainView_] {
        if (view) view->Root().SetActive(true);
    });
    co_yield RunFlow(f_.CreatePresenterWardrobeFlow(std::move(character)));
}

// Brings back the place of the episode behind the curtain, which MainFlow then removes.
Routine BackStageMainFlow::Leave() {
    co_yield ShowCurtain();
    if (mainView_) co_yield s_.viewStack.PopView(mainView_, Animate::Yes);
    s_.mainViewController.EnableMainView();
    if (mainView_) mainView_->Root().Destroy();
    co_yield s_.homeEpisodeFlowController.RunHomeFlow();
    co_yield s_.fullScreenManager.Pop();
}

// ---------------------------------------------------------------- why somebody is locked
Routine BackStageLockedStatusFlow::Run() {
    const Ref<BackStageLockedCharacterView> view = assets_.CreateBackStageLockedCharacterView();
    view->Init(*character_, status_);
    return ShowUntil(viewStack_, view, view->OnClose);
}
