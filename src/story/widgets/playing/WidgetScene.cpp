#include "WidgetScene.h"

#include "engine/draw/cameras/camera.h"
#include "level/scenes/IRegisterLevelCutsceneLogic.h"
#include "story/cameras/rig/CustomCameraProjection.h"
#include "story/characters/actions/AnimationActions.h"
#include "story/characters/actions/AppearanceActions.h"
#include "story/characters/actions/LookAtActions.h"
#include "story/characters/actions/PlacementActions.h"
#include "story/customization/scenes/CustomizationActions.h"
#include "story/cutscenes/CameraActions.h"
#include "story/stage/MoveableActions.h"
#include "story/transitions/TransitionActions.h"

WidgetScene::WidgetScene(const WidgetSceneServices& services, const WidgetPeopleServices& people,
                         int layer)
    : services_(services),
      camera_(cameraFactories_),
      cameraLocations_(services.cameraLocations),
      people_(people, RenderLayers::Characters) {
    cameraFactories_.Register(cameraFactory_);
    Camera& camera = GetCamera();
    camera.layers = RenderLayers::Mask(RenderLayers::Characters) | RenderLayers::Mask(layer);
    camera.order = CameraFactory::drawOrder - 1;  // drawn before the view that shows the picture
    camera.clear = Clear::Colour;
    camera.background = {1, 1, 1, 0};
    camera.seesFog = false;

    AddCameraLogics();
    AddPeopleLogics(services_.curves);
    AddMoveableLogics(services_.locationSwitcher);
    Add<ShowTransitionViewActionLogic>(services_.transitions);
    Add<HideTransitionViewActionLogic>(services_.transitions);
    Add<EmptyTransitionActionLogic>();
    Add<WaitActionLogic>();
    logics_.push_back(services_.customizations.RegisterLogic(
        registry_, people_.customizablesRegistry, people_.customizationModel));
    levelLogics_ = services_.levelScenes.RegisterLogic(
        registry_, {people_.placement, people_.moveables, people_.animations});
    Fiber lights(lights_.AttachCameraLight(&shadows_), FiberBucket::Manual);
    while (lights.Step()) {
    }
}

// Ends the scene first, because its cleanup still needs the other members.
WidgetScene::~WidgetScene() {
    playing_.Terminate();
    Camera* const camera = camera_.TryGetCamera();
    if (camera && camera->Owner().Parent()) camera->Owner().Parent()->Destroy();
}

void WidgetScene::SetAspectRatio(float widthToHeight) {
    if (auto* const lens = CustomCameraProjection::Of(GetCamera()))
        lens->aspectRatio = widthToHeight;
}

void WidgetScene::Begin(std::shared_ptr<const CutsceneData> document) {
    const auto scene = std::make_shared<Cutscene>(
        std::move(document), CutsceneServices{registry_, noConditions_, skipController_, events_,
                                              services_.dependencyHandlers});
    playing_.Start(scene->Run());
}

// ---------------------------------------------------------------- its actions
// Records without a logic here are ignored in views. If you write a new kind of record for people,
// cameras or moving things, also add its logic here.
template <class Logic, class... Services> void WidgetScene::Add(Services&... services) {
    logics_.push_back(std::make_unique<Logic>(services...));
    registry_.Register(*logics_.back());
}

void WidgetScene::AddCameraLogics() {
    Add<AddCameraLocationActionLogic>(cameraLocations_, noCameraPoint_);
    Add<MoveCameraLogic>(camera_, cameraLocations_);
    Add<ResetCameraPositionLogic>(camera_, noCameraPoint_);
    Add<SetFocalPointLogic>(focalPoints_);
    Add<MoveFocalPointLogic>(focalPoints_);
}

void WidgetScene::AddPeopleLogics(ICharacterAnimationCurves& curves) {
    CharacterAnimationController& people = people_.animations;
    Add<PlaceCharacterLogic>(people_.placement, people_.moveables);
    Add<RemovePlacedCharacterLogic>(people_.placement, people_.moveables);
    Add<DisableCharacterOffsetPositionLogic>(offsets_);
    Add<RestoreCharacterCustomizationsLogic>(people_.characters);
    Add<ShowDefaultCharacterCustomizationsLogic>(people_.characters);
    Add<ShowCharacterLoadoutLogic>(people_.characters);
    Add<AddCharacterAttachmentActionLogic>(people_.attachments);
    Add<RemoveCharacterAttachmentActionLogic>(people_.attachments);
    Add<CharacterCustomizationHighlightActionLogic>(highlights_);
    Add<SetCharacterLightingThemeActionLogic>(lights_);
    Add<PlayCharacterAnimationActionLogic>(people);
    Add<QueueCharacterAnimationActionLogic>(people);
    Add<QueueCharacterAnimatorDelayLogic>(people);
    Add<SetCharacterIdleAnimationActionLogic>(people);
    Add<SetCharacterBoneRotationActionLogic>(people);
    Add<CharacterLookAtActionLogic>(people, camera_, focalPoints_, curves);
    Add<CharacterSimpleLookAtActionLogic>(people, camera_, focalPoints_, curves,
                                          people_.characters);
    Add<CharacterStopLookAtActionLogic>(people);
    Add<CameraLookAtActionLogic>(people, camera_);
}

void WidgetScene::AddMoveableLogics(ILocationSwitcher& locationSwitcher) {
    MoveableController& moveables = people_.moveables;
    Add<MoveableMoveActionLogic>(moveables);
    Add<MoveableTurnActionLogic>(moveables);
    Add<MoveableFollowCharacterBoneActionLogic>(moveables, people_.animations);
    Add<PlaceMoveableAtCharacterBoneActionLogic>(moveables, people_.animations);
    Add<MoveableStopFollowActionLogic>(moveables);
    Add<MoveableResetActionLogic>(moveables);
    Add<MoveableParentActionLogic>(moveables, locationSwitcher);
}
