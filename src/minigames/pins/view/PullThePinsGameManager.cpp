/*
 * Runs one attempt by joining the rules in a PlayedLevel to a copy of the scene's template. Init
 * loads the template, copies it into a new scene and hands the played level to the visuals, the
 * stepper and the environment. From then on the stepper advances the structure, taps pull pins in
 * it, and GetState translates its state for the minigame frame. The attempt has no state of its
 * own for the result.
 */
#include "PullThePinsGameManager.h"

#include "PullThePinsEnvironment.h"
#include "StructureVisuals.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "minigames/frame/MinigameAssets.h"
#include "minigames/frame/MinigameServices.h"
#include "minigames/frame/view/IMinigamesCamera.h"

namespace pins {
void PinsTapDetector::Tap(Vector2 screen) {
    // Pins can't be pulled any more once the level is won or lost.
    if (!Enabled || structure_.GetState() != GameState::Playing) return;
    const Vector3 place = services_.camera.VellumCamera().ScreenToWorld({screen.x, screen.y, 0});
    // Dividing by the scale undoes ToPictures, so a tap at 540 in the world looks for a pin at 5
    // in the rules.
    if (Pin* const pin = structure_.FindPinUnder(Vector2(place) / picturesPerUnit)) pin->PullPin();
}

Vector2 PinsTapDetector::ToScreen(Vector2 place) const {
    return Vector2(services_.camera.VellumCamera().WorldToScreen(ToPictures(place)));
}

// TapDetector is declared before played_ and so is initialized first, while the parameter still
// holds the level. If played_ came first, the pointer would already have been moved away.
PullThePinsGameManager::PullThePinsGameManager(std::shared_ptr<PlayedLevel> played,
                                               MinigameAssets& assetModel,
                                               const MinigameServices& services)
    : TapDetector(played->structure, services),
      played_(std::move(played)),
      assetModel_(assetModel),
      services_(services) {}

PullThePinsGameManager::~PullThePinsGameManager() {
    // This runs before played_ is released, so the scene is told to go while the manager still
    // holds the structure that its visuals point to. There is no scene if Init has failed.
    if (sceneInstance_) sceneInstance_->Destroy();
}

Routine PullThePinsGameManager::Init() {
    EnumeratorResult<const StructureVisuals*> original;
    co_yield assetModel_.LoadMinigameAsset<StructureVisuals>("PullThePinsScene", original);
    // Leaving here keeps sceneInstance_ empty, which is how CreateAttemptAt notices the failure.
    if (!original.value) co_return;
    Node& scene = NodeTree::Current().AddScene("PullThePins");
    sceneInstance_ = scene;
    Node& copy = scene.Add(original.value->Owner().Copy());
    copy.Find<StructureVisuals>()->Show(*played_, services_.effectController);
    copy.Find<Physics2DUpdater>()->SetWorld(played_);
    copy.Find<PullThePinsEnvironmentController>()->Init(played_->structure);
}

AttemptState PullThePinsGameManager::GetState() const {
    switch (played_->structure.GetState()) {
        case GameState::Playing: return AttemptState::Playing;
        case GameState::ObjectsCollected: return AttemptState::Won;
        case GameState::FailedToCollectObjects: return AttemptState::Lost;
    }
    return AttemptState::Lost;
}

void PullThePinsGameManager::ForceResult(AttemptState state) {
    // Anything other than Won counts as a loss, even Playing.
    played_->structure.ForceState(state == AttemptState::Won ? GameState::ObjectsCollected
                                                             : GameState::FailedToCollectObjects);
}

std::vector<std::string> PullThePinsGameManager::TutorialSteps() const {
    if (played_->level.lesson.empty()) return {};
    return {"PullPin"};
}
}  // namespace pins
