// Views that minigames share. Each minigame has its own templates for them.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "minigames/frame/ILevelSelectView.h"
#include "minigames/frame/IMinigameViews.h"

class Text;
struct PointerEvent;

// The view in front of a minigame's scene, with the level's number and a button to leave. Taps that
// no button receives are taps on the scene.
class MinigameGameView : public IMinigameGameView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) override;
    void DisableInput() override;

    Event<Vector2> Tapped;  // on the screen, in pixels

private:
    Ref<Node> counter_, quitButton_, taps_;
    Ref<Text> title_;
    IMinigameAttempt* attempt_ = nullptr;  // outlives the view
    Connection tapped_;
};

class MinigameLevelRetryView final : public IMinigameRetryView {};

// Only offers the next level.
class NextLevelSelectView final : public ILevelSelectView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const IMinigame& minigame, int progress,
                    EnumeratorResult<std::optional<int>> result) override;

private:
    Ref<Text> levelLabel_;
    std::vector<Ref<Node>> offer_, farewell_;
    std::optional<EnumeratorResult<std::optional<int>>> result_;
    int currentProgress_ = 0;
    bool isComplete_ = false;
};

// A tutorial step that grows when it's shown and shrinks when it's hidden. Make its node inactive
// in the template.
class MinigameTutorialOverlay : public IMinigameTutorialOverlay {
public:
    void Members(MemberList& m) override { m("step", step_); }
    void OnDestroyed() override { scaleFiber_.Terminate(); }
    const std::string& Step() const override { return step_; }

protected:
    void Show();
    void Hide();
    Routine WaitForAnimation();  // until Show or Hide is done
    void DoScaleShowHideAnimation(Vector3 targetScale, bool activeAtEnd, float duration);

private:
    Routine ScaleShowHideAnimation(Vector3 targetScale, bool activeAtEnd, float duration);

    std::string step_;
    Fiber scaleFiber_;
};
