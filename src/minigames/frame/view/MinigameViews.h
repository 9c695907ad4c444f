// Views that several minigames have, each with a template of its own.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "minigames/frame/ILevelSelectView.h"
#include "minigames/frame/IMinigameViews.h"

class Text;
struct PointerEvent;

// Over a minigame's scene: which level it is, and the ways out. What no button takes is a tap on
// the scene.
class MinigameGameView : public IMinigameGameView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) override;
    void Rest() override;

    Event<Vector2> Tapped;  // on the screen, in pixels

private:
    Ref<Node> counter_, quitButton_, taps_;
    Ref<Text> title_;
    IMinigameAttempt* attempt_ = nullptr;  // outlives the view
    Connection tapped_;
};

class MinigameLevelRetryView final : public IMinigameRetryView {};

// Offers the next level alone.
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

// A step of a lesson that grows into sight and shrinks away. In its template it is switched off.
class MinigameTutorialOverlay : public IMinigameTutorialOverlay {
public:
    void Members(MemberList& m) override { m("step", step_); }
    void OnDestroyed() override { scaleFiber_.Terminate(); }
    const std::string& Step() const override { return step_; }

protected:
    void Show();
    void Hide();
    Routine WaitForAnimation();  // of both
    void DoScaleShowHideAnimation(Vector3 targetScale, bool activeAtEnd, float duration);

private:
    Routine ScaleShowHideAnimation(Vector3 targetScale, bool activeAtEnd, float duration);

    std::string step_;
    Fiber scaleFiber_;
};
