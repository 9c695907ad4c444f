#include "PlaceFlows.h"

#include "LumoraSceneActiveProvider.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "story/customization/choosing/ICharacterCustomizablesFinder.h"
#include "story/customization/choosing/IChooseCustomizationCameraAnimator.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- home
std::string HomeFlow::GetCutsceneId() const {
    if (!data_) return {};
    return s_.lumoraSceneActiveProvider.IsLumoraSceneActive() ? data_->lumoraCutscene.guid
                                                              : data_->defaultCutscene.guid;
}

// If there's no scene, the place stays empty, but the previous episode's scene must still end.
Routine HomeFlow::Run() {
    IBackgroundCutsceneController& scenes = s_.backgroundCutsceneController;
    std::string cutsceneId = GetCutsceneId();
    return cutsceneId.empty() ? scenes.Stop() : scenes.StartCutsceneFromId(std::move(cutsceneId));
}

// ---------------------------------------------------------------- interior
// If the episode has no scene for this screen, the home scene keeps playing.
Routine InteriorFlow::Run() {
    if (!cutsceneId_.empty())
        co_yield s_.backgroundCutsceneController.StartCutsceneFromId(cutsceneId_);
    const auto camera = s_.cameraAnimatorFactory.Create(SnapToFirst::No);
    const std::shared_ptr<IShiftCameraAnimator> shift =
        s_.cameraAnimatorFactory.CreateShiftAnimator(ShiftCameraAnimatorMode::Smooth);
    const auto release = [camera, shift] {
        if (shift) shift->Release();
        camera->Release();
    };
    co_yield OnExit(release);
    const Ref<InteriorView> view(CreateView<InteriorView>("EpisodeFlows/InteriorView"));
    co_yield ShowUntil(s_.viewStack, view, view->BackClicked);
    release();
    co_yield s_.homeEpisodeFlowController.RunHomeFlow();
}

// ---------------------------------------------------------------- salon and wardrobe
static Routine RemoveBlack(ITransitionController& transitions) {
    return transitions.RemoveTransitionView(TransitionViewType::BlackFadeQuick, Animate::Yes,
                                            ITransitionController::MoveToFront::No);
}
static Routine ShowBlack(ITransitionController& transitions) {
    return transitions.ShowTransitionView(TransitionViewType::BlackFadeQuick, "", "", Animate::Yes);
}

Routine DressingFlow::Run() {
    co_yield OnTerminate([&transitions = s_.transitionController] {
        FiberCtrl::Pool().Run(RemoveBlack(transitions));
    });
    co_yield ShowBlack(s_.transitionController);
    if (!cutsceneId_.empty())
        co_yield s_.backgroundCutsceneController.StartCutsceneFromId(cutsceneId_);
    co_yield Choose();
    co_yield s_.homeEpisodeFlowController.RunHomeFlow();
    co_yield RemoveBlack(s_.transitionController);
}

Routine DressingFlow::Choose() const {
    const auto customizables = s_.characterCustomizablesFinder.FindCustomizablesWithType(type_);
    if (customizables.empty()) co_return;
    std::shared_ptr<IChooseCustomizationCameraAnimator> camera;
    if (type_ == CustomizableType::Wardrobe)
        camera = s_.cameraAnimatorFactory.Create(SnapToFirst::Yes);
    const std::shared_ptr<IShiftCameraAnimator> shift =
        s_.cameraAnimatorFactory.CreateShiftAnimator(ShiftCameraAnimatorMode::Snap);
    co_yield OnExit([camera, shift] {
        if (camera) camera->Release();
        if (shift) shift->Release();
    });
    co_yield ::Run(s_.chooseCustomizationFlowFactory.CreateFlow(
        customizables.front(), {.CanCancel = true,
                                .UserInitiated = true,
                                .EntryFlow = RemoveBlack(s_.transitionController),
                                .ExitFlow = ShowBlack(s_.transitionController),
                                .HideViewsBelow = true}));
    co_yield NextStep;
}

// ---------------------------------------------------------------- buttons
static IEpisodeFlowButton* CreateFlowButton(const char* name, Node& parent, bool isUnlocked) {
    auto& button = Assets::Create<IEpisodeFlowButton>(std::string("EpisodeFlows/") + name, parent);
    button.SetUnlocked(isUnlocked);
    return &button;
}

IEpisodeFlowButton* InteriorFlowFactory::TryCreateButton(Node& parent) {
    return CreateFlowButton("InteriorButton", parent,
                            s_.lumoraSceneActiveProvider.IsLumoraSceneActive());
}

IEpisodeFlowButton* SalonFlowFactory::TryCreateButton(Node& parent) {
    return CreateFlowButton(
        "SalonButton", parent,
        s_.characterCustomizablesFinder.IsAnyVisibleWithType(CustomizableType::Salon));
}

IEpisodeFlowButton* WardrobeFlowFactory::TryCreateButton(Node& parent) {
    return CreateFlowButton(
        "WardrobeButton", parent,
        s_.characterCustomizablesFinder.IsAnyVisibleWithType(CustomizableType::Wardrobe));
}
