/*
 * Plays a scene from the story into the image of a view. A controller starts its routine when it
 * is created and again whenever the widget's scene changes. The routine waits for the widget if
 * asked to, loads the scene, moves a copy of it to the widget's own origin, and steps it until it
 * ends. The handler keeps one controller for each widget and hands out origins and layers.
 */
#include "CutsceneWidgetController.h"

#include "diagnostics/tier/IDeviceTier.h"
#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "foundation/log/log.h"
#include "story/cutscenes/CutsceneAsset.h"

#include <algorithm>

static constexpr LogCategory widgetLog{"cutscenes"};

// On a device below the high tier, a picture of 1000 by 500 becomes 400 by 200.
float CutsceneWidgetDeviceResolutionSettings::GetResolutionMultiplier() const {
    return deviceTier_.CurrentTier() == TierType::High ? 1 : 0.4f;
}

// Returns a copy whose positions start from origin. The original is shared by everything that plays
// the scene.
static CutsceneAsset::DataOrError CopyWithOrigin(const CutsceneAsset& asset, Vector3 origin) {
    // Reads the JSON again to get separate actions, so that moving them leaves the shared scene as
    // it was.
    auto document = CutsceneAsset(asset.Name(), asset.Json()).Data();
    if (!document) return document;
    for (const ActionGroup& group : (*document)->ActionGroups)
        for (const auto& action : group.Actions)
            if (auto* const placed = dynamic_cast<ISerializablePositionalAction*>(action.get()))
                placed->Position = Vector3(placed->Position) + origin;
    return document;
}

CutsceneWidgetController::CutsceneWidgetController(CutsceneWidget& widget,
                                                   const WidgetSceneServices& services,
                                                   const WidgetPeopleServices& people,
                                                   Vector3 origin, int layer)
    : widget_(widget),
      image_(widget.Image()),
      services_(services),
      people_(people),
      resolutionSettings_(services.deviceTier),
      origin_(origin),
      layer_(layer),
      assetChanged_(widget.CutsceneAssetChanged.Connect([this] { StartCutscene(); })) {
    // Plays the scene that is already set in the view, for which no change is announced.
    StartCutscene();
}

Routine CutsceneWidgetController::RunCutscene() {
    // Hidden until the first step of the scene has run, and left hidden if there is nothing to
    // play.
    image_->SetEnabled(false);
    while (widget_.WaitForSetToReady() && !widget_.ReadyToPlay) co_yield NextStep;
    // Not an error, as the scene can be set later. That raises the event, which starts the scene.
    if (widget_.CutsceneAsset().empty()) co_return;
    EnumeratorResult<CutsceneAssetResult> loaded;
    co_yield services_.cutsceneLoader.LoadCutsceneAsset(widget_.CutsceneAsset(), loaded);
    if (!loaded.value.scene) {
        Log::Error(widgetLog, "A view can't show \"{0}\": {1}", widget_.CutsceneAsset(),
                   loaded.value.problem);
        co_return;
    }
    // Lives in the routine, so it lasts as long as the scene that plays from it.
    const CutsceneAsset::DataOrError document = CopyWithOrigin(*loaded.value.scene, origin_);
    if (!document) {
        Log::Error(widgetLog, "{0}", document.error());
        co_return;
    }
    // Registered before the scene is made, so that it is cleared up however the routine ends from
    // here on.
    co_yield OnExit([this] { End(); });
    currentCutscene_ = std::make_unique<WidgetScene>(services_, people_, layer_);
    // Needs currentCutscene_, whose camera it uses.
    ShowPicture();
    currentCutscene_->Begin(*document);
    while (currentCutscene_->Step()) {
        // Comes after a step, so the image never appears before the scene has begun.
        image_->SetEnabled(true);
        co_yield NextStep;
    }
}

void CutsceneWidgetController::ShowPicture() {
    currentCutscene_->SetAspectRatio(widget_.AspectRatio());
    // The size is given as a function, so that it can be worked out again from the image's current
    // size.
    picture_.emplace(*image_, currentCutscene_->GetCamera(), [this] {
        const Vector2 size = WidgetPicture::SizeOnScreen(image_->Owner());
        return widget_.AdjustTextureResolution()
                   ? size * resolutionSettings_.GetResolutionMultiplier()
                   : size;
    });
}

// The picture goes before the scene, because it uses the scene's camera. The image may already be
// gone if the view was closed.
void CutsceneWidgetController::End() {
    if (image_) image_->SetEnabled(false);
    picture_.reset();
    currentCutscene_.reset();
}

WidgetReport CutsceneWidgetController::Report() const {
    return ReportOf("scene", *image_, layer_, origin_);
}

// ---------------------------------------------------------------- all widgets
void CutsceneWidgetHandler::InitializeComponent(CutsceneWidget& component) {
    const Vector3 origin = originCalculator_.GetNewOrigin();
    controllers_.emplace_back(
        &component, std::make_unique<CutsceneWidgetController>(
                        component, services_, people_, origin, layers_.GetNextLayerIndex()));
}

void CutsceneWidgetHandler::TeardownComponent(CutsceneWidget& component) {
    const auto found =
        std::ranges::find(controllers_, &component, [](auto& one) { return one.first; });
    if (found == controllers_.end()) return;
    // Must come before the erase, as the layer is read from the controller.
    layers_.ReleaseLayer(found->second->Layer());
    controllers_.erase(found);
    // Origins start over only when no scene is left, since the remaining ones still use theirs.
    if (controllers_.empty()) originCalculator_.Reset();
}

std::vector<WidgetReport> CutsceneWidgetHandler::Report() const {
    std::vector<WidgetReport> all;
    for (const auto& [widget, controller] : controllers_) all.push_back(controller->Report());
    return all;
}
