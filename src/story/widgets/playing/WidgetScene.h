// One run of a scene in a view, with its own camera, people and actions. Its events don't reach the
// rest of the game.
#pragma once
#include "WidgetPeople.h"
#include "story/cameras/CameraFactory.h"
#include "story/cameras/CameraRegistries.h"
#include "story/cameras/LocationCamera.h"
#include "story/cameras/RenderLayers.h"
#include "story/cameras/moves/CameraLocationRegistry.h"
#include "story/cameras/moves/CustomizableSelectionAnimator.h"
#include "story/characters/light/CharacterHighlightController.h"
#include "story/characters/light/CharacterLightController.h"
#include "story/characters/light/CharacterPlacementShadowDistanceCalculator.h"
#include "story/characters/loading/CharacterPreparation.h"
#include "story/cutscenes/CutsceneSystem.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/stage/FocalPoints.h"

struct ICharacterAnimationCurves;
struct ICustomizationsActionsRegisterLogic;
struct IDeviceTier;
struct ILocationSwitcher;
struct IRegisterLevelCutsceneLogic;
struct ITransitionController;

struct WidgetSceneServices {
    ICutsceneLoader& cutsceneLoader;
    ICutsceneDependencyHandlerRegistry& dependencyHandlers;
    ICameraLocationRegistry& cameraLocations;
    ICharacterAnimationCurves& curves;
    ICustomizationsActionsRegisterLogic& customizations;
    ILocationSwitcher& locationSwitcher;
    ITransitionController& transitions;
    IDeviceTier& deviceTier;
    IRegisterLevelCutsceneLogic& levelScenes;
};

// Finds the camera locations of the story's place as well as those of this scene, which the rest of
// the game can't find.
class CutsceneWidgetCameraLocationRegistry final : public ICameraLocationRegistry {
public:
    explicit CutsceneWidgetCameraLocationRegistry(const ICameraLocationRegistry& mainRegistry)
        : mainRegistry_(mainRegistry) {}

    bool AddLocation(const std::string& id,
                     std::shared_ptr<const CameraLocationInfo> cameraLocation,
                     std::string_view name) override {
        return registry_.AddLocation(id, std::move(cameraLocation), name);
    }
    void RemoveLocation(const std::string& id) override { registry_.RemoveLocation(id); }
    std::shared_ptr<const CameraLocationInfo> TryGetLocation(const std::string& id) const override {
        auto location = mainRegistry_.TryGetLocation(id);
        return location ? location : registry_.TryGetLocation(id);
    }

private:
    const ICameraLocationRegistry& mainRegistry_;
    CameraLocationRegistry registry_;
};

class WidgetScene final {
public:
    WidgetScene(const WidgetSceneServices& services, const WidgetPeopleServices& people, int layer);
    ~WidgetScene();

    Camera& GetCamera() { return *camera_.TryGetCamera(); }
    void SetAspectRatio(float widthToHeight);

    void Begin(std::shared_ptr<const CutsceneData> document);
    bool Step() { return playing_.Step(); }  // false once the scene has ended

private:
    template <class Logic, class... Services> void Add(Services&... services);
    void AddCameraLogics();
    void AddPeopleLogics(ICharacterAnimationCurves& curves);
    void AddMoveableLogics(ILocationSwitcher& locationSwitcher);

    struct NoCameraPoint final : IDefaultCameraPointHandler {
        CameraPoint* Point() const override { return nullptr; }
    };

    const WidgetSceneServices services_;
    CameraFactory cameraFactory_{CameraFactory::For::Picture};
    CameraFactoryRegistry cameraFactories_;
    LocationCamera camera_;
    CutsceneWidgetCameraLocationRegistry cameraLocations_;
    const NoCameraPoint noCameraPoint_;
    FocalPointRegistry focalPoints_;

    WidgetPeople people_;
    CharacterOffsetPositionController offsets_{people_.placement};
    CharacterHighlightController highlights_{people_.placement};
    CharacterPlacementShadowDistanceCalculator shadows_{people_.placement, camera_};
    CharacterLightController lights_{camera_};

    ICutsceneEvents events_;
    IBackgroundCutsceneControllerEvents backgroundEvents_;
    const CharacterAnimationPreloader animationPreloader_{people_.placement, events_,
                                                          backgroundEvents_};
    SkipController skipController_;  // without a button
    ConditionLogicRegistry noConditions_;
    ActionLogicRegistry registry_;
    std::vector<std::unique_ptr<IActionLogic>> logics_;
    std::shared_ptr<void> levelLogics_;
    Fiber playing_{FiberBucket::Manual};
};
