/*
 * Joins a played heap to the scene that shows it. Init() loads the scene and connects the heap to
 * it, and the other methods translate between the minigame's frame and the board: states into
 * results, and points of the window into rays for the tap detector. Taps and the clock are held
 * back from Init() until OnTutorialEnd().
 */
#include "TripleMatchAttempt.h"

#include "TripleMatchScene.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "foundation/records/type_name.h"
#include "minigames/frame/MinigameAssets.h"
#include "minigames/frame/MinigameServices.h"
#include "minigames/frame/view/IMinigamesCamera.h"

namespace heap {
TripleMatchAttempt::~TripleMatchAttempt() {
    // There is no scene if Init() didn't get that far.
    if (sceneInstance_) sceneInstance_->Destroy();
}

Routine TripleMatchAttempt::Init() {
    EnumeratorResult<const TripleMatchScene*> original;
    co_yield assetModel_.LoadMinigameAsset<TripleMatchScene>("TripleMatchScene", original);
    // Leaves scene_ empty, and TripleMatch then doesn't pass this attempt on.
    if (!original.value) co_return;
    Node& scene = NodeTree::Current().AddScene("TripleMatch");
    sceneInstance_ = scene;
    Node& copy = scene.Add(original.value->Owner().Copy());
    scene_ = copy.Find<TripleMatchScene>();
    scene_->Show(*played_, services_.effectController);
    copy.Find<Physics2DUpdater>()->SetWorld(played_);
    // The screen is still covered. Only OnTutorialEnd() starts the clock.
    OnTutorialStart();
}

AttemptState TripleMatchAttempt::GetState() const {
    switch (Board().GetState()) {
        case GameState::Playing: return AttemptState::Playing;
        case GameState::GoalsComplete: return AttemptState::Won;
        // The board knows several ways to lose, but here they are all the same.
        default: return AttemptState::Lost;
    }
}

void TripleMatchAttempt::ForceResult(AttemptState state) {
    // Any state other than Won, even Playing, makes the player lose.
    if (state == AttemptState::Won)
        Board().DebugWin();
    else
        Board().DebugLose();
}

// ---------------------------------------------------------------- the tutorial
std::vector<std::string> TripleMatchAttempt::TutorialSteps() const {
    std::vector<std::string> steps;
    for (const TutorialStep step : Board().Level().lesson) steps.emplace_back(NameOfChoice(step));
    return steps;
}

void TripleMatchAttempt::OnTutorialStart() {
    Board().TapDetector().Enabled = false;
    Board().PauseTimer = true;
}

void TripleMatchAttempt::OnTutorialEnd() {
    Board().TapDetector().Enabled = true;
    Board().PauseTimer = false;
}

// ---------------------------------------------------------------- the finger
Ray TripleMatchAttempt::RayThrough(Vector2 screen) const {
    // Like ToScreen(), this needs the scene, so Init() must have succeeded.
    return scene_->RayThrough(services_.camera.VellumCamera(), screen);
}

void TripleMatchAttempt::Touch(Vector2 screen) {
    // A touch without a scene is ignored, because there would be no ray for it.
    if (scene_) Board().TapDetector().Touch(RayThrough(screen));
}

void TripleMatchAttempt::Release(bool isLost) {
    isLost ? Board().TapDetector().CancelTouch() : Board().TapDetector().Release();
}

Vector2 TripleMatchAttempt::ToScreen(Vector3 place) const {
    return Vector2(services_.camera.VellumCamera().WorldToScreen(scene_->ToScene(place)));
}
}  // namespace heap
