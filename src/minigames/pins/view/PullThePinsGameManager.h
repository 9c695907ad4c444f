// One try at a level with pins: its rules, and the scene that shows them.
#pragma once
#include "PlayedLevel.h"
#include "engine/node/node.h"
#include "minigames/frame/IMinigameAttempt.h"

class MinigameAssets;
class Routine;
struct MinigameServices;

namespace pins {
// A tap pulls the nearest pin under the finger.
class PinsTapDetector {
public:
    PinsTapDetector(Structure& structure, const MinigameServices& services)
        : structure_(structure), services_(services) {}

    bool Enabled = true;
    void Tap(Vector2 screen);  // in pixels
    Vector2 ToScreen(Vector2 place) const;

private:
    Structure& structure_;
    const MinigameServices& services_;
};

class PullThePinsGameManager final : public IMinigameAttempt {
public:
    PullThePinsGameManager(std::shared_ptr<PlayedLevel> played, MinigameAssets& assetModel,
                           const MinigameServices& services);
    ~PullThePinsGameManager() override;

    Routine Init();  // has failed if there is no scene afterwards
    Node* SceneInstance() const { return sceneInstance_.Get(); }

    AttemptState GetState() const override;
    void ForceResult(AttemptState state) override;
    std::vector<std::string> TutorialSteps() const override;

    PlayedLevel& Played() const { return *played_; }
    PinsTapDetector TapDetector;

private:
    const std::shared_ptr<PlayedLevel> played_;
    MinigameAssets& assetModel_;
    const MinigameServices& services_;
    Ref<Node> sceneInstance_;
};
}  // namespace pins
