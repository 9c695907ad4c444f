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
    return services_.lumoraSceneActiveProvider.IsLumoraSceneActive() ? data_->lumoraCutscene.guid
                                                                     : data_->defaultCutscene.guid;
}

// If there's no scene, the place stays empty, but the previous episode's scene must still end.
Routine HomeFlow::Run() {
    IBackgroundCutsceneController& scenes = services_.backgroundCutsceneController;
    std::string cutsceneId = GetCutsceneId();
    return cutsceneId.empty() ? scenes.Stop() : scenes.StartCutsceneFromId(std::move(cutsceneId));
}

// ---------------------------------------------------------------- interior
// If the episode has no scene for this screen, the home scene keeps playing.
Routine InteriorFlow::Run() {
    if (!cutsceneId_.empty())
        co_yield services_.backgroundCutsceneController.StartCutsceneFromId(cutsceneId_);
    const auto camera = services_.cameraAnimatorFactory.Create(SnapToFirst::No);
    const std::shared_ptr<IShiftCameraAnimator> shift =
        services_.cameraAnimatorFactory.CreateShiftAnimator(ShiftCameraAnimatorMode::Smooth);
    const auto release = [camera, shift] {
        if (shift) shift->Release();
        camera->Release();
    };
    co_yield OnExit(release);
    const Ref<InteriorView> view(CreateView<InteriorView>("EpisodeFlows/InteriorView"));
    co_yield ShowUntil(services_.viewStack, view, view->BackClicked);
    release();
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
}

// ---------------------------------------------------------------- salon and wardrobe
static Routine FadeFromBlack(ITransitionController& transitions) {
    return transitions.RemoveTransitionView(TransitionViewType::BlackFadeQuick, Animate::Yes,
                                            ITransitionController::MoveToFront::No);
}
static Routine FadeToBlack(ITransitionController& transitions) {
    return transitions.ShowTransitionView(TransitionViewType::BlackFadeQuick, "", "", Animate::Yes);
}

Routine DressingFlow::Run() {
    co_yield OnTerminate([&transitions = services_.transitionController] {
        FiberCtrl::Pool().Run(FadeFromBlack(transitions));
    });
    co_yield FadeToBlack(services_.transitionController);
    if (!cutsceneId_.empty())
        co_yield services_.backgroundCutsceneController.StartCutsceneFromId(cutsceneId_);
    co_yield RunChoice();
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
    co_yield FadeFromBlack(services_.transitionController);
}

Routine DressingFlow::RunChoice() const {
    const auto customizables =
        services_.characterCustomizablesFinder.FindCustomizablesWithType(type_);
    if (customizables.empty()) co_return;
    std::shared_ptr<IChooseCustomizationCameraAnimator> camera;
    if (type_ == CustomizableType::Wardrobe)
        camera = services_.cameraAnimatorFactory.Create(SnapToFirst::Yes);
    const std::shared_ptr<IShiftCameraAnimator> shift =
        services_.cameraAnimatorFactory.CreateShiftAnimator(ShiftCameraAnimatorMode::Snap);
    co_yield OnExit([camera, shift] {
        if (camera) camera->Release();
        if (shift) shift->Release();
    });
    co_yield ::Run(services_.chooseCustomizationFlowFactory.CreateFlow(
        customizables.front(), {.CanCancel = true,
                                .UserInitiated = true,
                                .EntryFlow = FadeFromBlack(services_.transitionController),
                                .ExitFlow = FadeToBlack(services_.transitionController),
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
                            services_.lumoraSceneActiveProvider.IsLumoraSceneActive());
}

IEpisodeFlowButton* SalonFlowFactory::TryCreateButton(Node& parent) {
    return CreateFlowButton(
        "SalonButton", parent,
        services_.characterCustomizablesFinder.IsAnyVisibleWithType(CustomizableType::Salon));
}

IEpisodeFlowButton* WardrobeFlowFactory::TryCreateButton(Node& parent) {
    return CreateFlowButton(
        "WardrobeButton", parent,
        services_.characterCustomizablesFinder.IsAnyVisibleWithType(CustomizableType::Wardrobe));
}
