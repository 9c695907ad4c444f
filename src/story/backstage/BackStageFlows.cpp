/*
 * Runs a visit backstage as a chain of flows. The load flow pushes the main flow when it exits,
 * and the main flow draws the curtain, takes the screen, opens the view and then waits for taps.
 * The view's events only write selected_ and shouldQuit_, and HandleSelections reads both once per
 * step, so dressing somebody and leaving happen in the main flow's own routine and not inside an
 * event. The handlers registered at the start of the main flow give the main view back, also when
 * the visit is cut short.
 */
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
    // The flows keep a reference to this factory, so it must outlive each flow that it creates.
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

// The main flow is pushed here and not in Run, and only if Run has set the result.
void LoadBackStageFlow::OnExit() {
    if (result_.value) flowsFactory_.services.flowStack.Push(flowsFactory_.CreateMainFlow());
}

// ---------------------------------------------------------------- the visit
// Shows the main screen again, however the visit ends.
Routine BackStageMainFlow::Run() {
    services_.mainViewController.DisableMainView();
    // The leading :: is needed because the OnExit method of this class hides the fiber function of
    // that name. The captured self keeps the flow alive until the handler has run. mainView_ is
    // still empty if the visit ends before OpenView.
    co_yield ::OnExit([self = shared_from_this()] {
        if (self->mainView_) {
            self->services_.viewStack.RemoveView(*self->mainView_);
            self->mainView_->Root().Destroy();
        }
        // Leave has already done this at the end of a normal visit. This call covers the visits
        // that never get that far.
        self->services_.mainViewController.EnableMainView();
    });
    // If the flow is cut short, a separate fiber gives the screen back and removes the curtain,
    // because a handler can't wait for that.
    co_yield OnTerminate([self = shared_from_this()] {
        // The flow is passed as an argument because a coroutine keeps its parameters in its own
        // frame. A capture would live in the temporary lambda, which is gone by the time the fiber
        // resumes.
        FiberCtrl::Pool().Run([](std::shared_ptr<BackStageMainFlow> flow) -> Routine {
            // A visit that is cut short before its Push below is not on top, and a Pop would then
            // take the screen from another owner.
            if (flow->services_.fullScreenManager.Top() == flow)
                co_yield flow->services_.fullScreenManager.Pop();
            co_yield flow->services_.transitionController.RemoveAllTransitionViews(Animate::Yes);
        }(self));
    });
    // The curtain comes first, so that the view, the scene and the buttons are set up behind it.
    // It is lifted again only after SetupPresenterButtons.
    co_yield ShowCurtain();
    co_yield services_.fullScreenManager.Push(shared_from_this());
    factory_.analytics.OnEnterBackStage();
    co_yield OpenView();
    co_yield SetupScene();
    // Needs the view from OpenView and the people whom the cutscene of SetupScene puts in place.
    // It runs once per visit, so somebody who is placed later gets no button.
    SetupPresenterButtons();
    co_yield services_.transitionController.RemoveAllTransitionViews(Animate::Yes);
    co_yield HandleSelections();
    co_yield Leave();
}

void BackStageMainFlow::OnExit() { factory_.analytics.OnExitBackStage(); }

// Forgets an earlier press of the back button, which would otherwise end the visit as soon as
// HandleSelections starts.
Routine BackStageMainFlow::ScreenAcquired() {
    shouldQuit_ = false;
    co_return;
}

Routine BackStageMainFlow::ShowCurtain() const {
    return services_.transitionController.ShowTransitionView(TransitionViewType::Circles, "", "",
                                                             Animate::Yes);
}

// Not a coroutine: the view is created and connected as soon as this is called, and the caller
// waits only for the returned push. The handlers just take notes, so of two people tapped before
// the next step, only the later one counts.
Routine BackStageMainFlow::OpenView() {
    mainView_ = factory_.assets.CreateBackStageMainView();
    connections_.push_back(mainView_->BackButtonPressed.Connect([this] { shouldQuit_ = true; }));
    connections_.push_back(mainView_->CharacterSelected.Connect(
        [this](const std::shared_ptr<Character>& character) { selected_ = character; }));
    return services_.viewStack.PushView(mainView_, Animate::Yes);
}

// Also starts the idle movements, which would otherwise only begin after somebody has been dressed.
Routine BackStageMainFlow::SetupScene() const {
    co_yield services_.backgroundCutsceneController.StartCutsceneFromId(
        factory_.assets.GetBackStageSetup().backstageMainFlowCutscene);
    services_.locationCamera.SetActive(true);
    co_yield NextStep;
    factory_.animatorHandler.SetRandomIdlesEnabled(true);
}

// Adds a button for each person of the setup who is both placed in the scene and known to the
// characters controller; others are skipped silently. The binding [id] requires that a setup entry
// has exactly one field.
void BackStageMainFlow::SetupPresenterButtons() const {
    if (!mainView_) return;
    for (const auto& [id] : factory_.assets.GetBackStageSetup().backStageCustomizableCharacters) {
        Node* const person = services_.characterPlacementController.GetPlacedCharacter(id);
        auto character = person ? services_.charactersController.GetCharacter(id) : nullptr;
        if (!character) continue;
        // The button keeps this status for the whole visit, while CharacterSelectedFlow asks again
        // on each tap. It must be read before character is moved away below.
        const BackStageLockStatus status = factory_.unlockModel.GetCharacterStatus(*character);
        mainView_->AddPresenterButton(std::move(character), status, *person,
                                      services_.locationCamera);
    }
}

// Polls once per step until the player wants to leave or the view is gone. If a person and the
// back button were both pressed before the same step, the person is handled first and the visit
// ends after that.
Routine BackStageMainFlow::HandleSelections() {
    while (mainView_) {
        if (selected_) {
            co_yield CharacterSelectedFlow(selected_);
            // Cleared only after the flow has finished, so a selection that arrives in the
            // meantime is dropped and not handled next.
            selected_ = nullptr;
            if (shouldQuit_) co_return;
        } else if (shouldQuit_) {
            co_return;
        }
        co_yield NextStep;
    }
}

// Taps on locked people are reported too, but end here, because the button itself has shown the
// reason.
Routine BackStageMainFlow::CharacterSelectedFlow(std::shared_ptr<Character> character) const {
    const BackStageLockStatus status = factory_.unlockModel.GetCharacterStatus(*character);
    factory_.analytics.OnBackStageCharacterSelect(*character, status);
    if (!status.IsOpen()) co_return;
    // The view stays on the stack and is only hidden, which also makes its AwaitsAnswer return
    // false. The handler below shows it again, even if dressing is cut short.
    mainView_->Root().SetActive(false);
    co_yield ::OnExit([view = mainView_] {
        if (view) view->Root().SetActive(true);
    });
    co_yield RunFlow(factory_.CreatePresenterWardrobeFlow(std::move(character)));
}

// Brings back the place of the episode behind the curtain, which MainFlow then removes.
Routine BackStageMainFlow::Leave() {
    co_yield ShowCurtain();
    // The pop is waited for before the view is destroyed, so that the view still exists while it
    // animates out. As that takes time, mainView_ is tested again afterwards.
    if (mainView_) co_yield services_.viewStack.PopView(mainView_, Animate::Yes);
    services_.mainViewController.EnableMainView();
    if (mainView_) mainView_->Root().Destroy();
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
    // The screen is released last, once the home flow has finished.
    co_yield services_.fullScreenManager.Pop();
}

// ---------------------------------------------------------------- why somebody is locked
Routine BackStageLockedStatusFlow::Run() {
    const Ref<BackStageLockedCharacterView> view = assets_.CreateBackStageLockedCharacterView();
    view->Init(*character_, status_);
    return ShowUntil(viewStack_, view, view->OnClose);
}
