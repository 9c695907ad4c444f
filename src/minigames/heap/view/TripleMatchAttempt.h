// One try at a heap: its rules, and the scene that shows them.
#pragma once
#include "PlayedHeap.h"
#include "engine/node/node.h"
#include "minigames/frame/IMinigameAttempt.h"

class MinigameAssets;
class Routine;
struct MinigameServices;

namespace heap {
class TripleMatchScene;

class TripleMatchAttempt final : public IMinigameAttempt {
public:
    TripleMatchAttempt(std::shared_ptr<PlayedHeap> played, MinigameAssets& assetModel,
                       const MinigameServices& services)
        : played_(std::move(played)), assetModel_(assetModel), services_(services) {}
    ~TripleMatchAttempt() override;

    Routine Init();  // has failed if there is no scene afterwards
    TripleMatchScene* Scene() const { return scene_.Get(); }
    TripleMatchGameBoard& Board() const { return played_->board; }
    bool HasCollapsed() const { return played_->HasCollapsed(); }

    AttemptState GetState() const override;
    void ForceResult(AttemptState state) override;
    std::vector<std::string> TutorialSteps() const override;
    void OnTutorialStart() override;
    void OnTutorialEnd() override;

    // The player's finger, in pixels of the window.
    void Touch(Vector2 screen);
    void Release(bool isLost);  // isLost: the focus or the touch was lost
    Ray RayThrough(Vector2 screen) const;
    Vector2 ToScreen(Vector3 place) const;

private:
    const std::shared_ptr<PlayedHeap> played_;
    MinigameAssets& assetModel_;
    const MinigameServices& services_;
    Ref<Node> sceneInstance_;
    Ref<TripleMatchScene> scene_;
};
}  // namespace heap
