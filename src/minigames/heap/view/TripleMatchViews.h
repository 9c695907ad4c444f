// The views of a heap's level.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/values/curve.h"
#include "minigames/frame/view/MinigameViews.h"
#include "minigames/heap/GoalsTracker.h"

class Text;
class TextureImage;

namespace heap {
class IconGenerator;
class TripleMatchAttempt;

// One kind that has to be collected.
class GoalSlot final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnDestroyed() override { completeAnimFiber_.Terminate(); }
    void Init(const Goal& goal, IconGenerator& icons);

private:
    Ref<Text> count_;
    Ref<TextureImage> icon_;
    Ref<Node> checkMark_;
    Curve checkMarkScaleCurve_;
    const Goal* goal_ = nullptr;
    bool complete_ = false;
    Fiber completeAnimFiber_{FiberBucket::Manual};
};

class GoalsPanel final : public Component {
public:
    void Members(MemberList& m) override;
    void Init(const GoalsTracker& goalsTracker, IconGenerator& icons);

private:
    TemplatePath goalSlot_;
    Ref<Node> goalsLayout_;
};

// Unfolds sideways while there is little room on the shelf.
class LowOnSpaceWidget final : public Component {
public:
    void Members(MemberList& m) override { m("speed", speed_); }
    void OnCreated() override { Owner().scale = {0, 1, 1}; }
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDestroyed() override { animationFiber_.Terminate(); }
    void Show(bool show);

private:
    Routine Animate(bool show);

    float speed_ = 6;  // scale per second
    bool shown_ = false;
    Fiber animationFiber_{FiberBucket::Manual};
};

class TripleMatchGameView final : public MinigameGameView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) override;
    void OnUpdate() override;
    void DisableInput() override;
    bool AwaitsAnswer() const override;

    static std::string TimeText(float seconds);

private:
    void ShowTime();
    void PauseClicked();

    Ref<GoalsPanel> goalsPanel_;
    Ref<LowOnSpaceWidget> lowOnSpaceWidget_;
    Ref<Text> timeLimit_;
    Ref<Node> infiniteTimeIcon_, pauseOverlay_, pauseButton_, heap_, words_;
    TripleMatchAttempt* played_ = nullptr;  // outlives the view
    int lastTimerUpdate_ = -1;
    std::vector<Connection> connections_;
};

// Shows why the level was lost.
class TripleMatchLevelRetryView final : public IMinigameRetryView {
public:
    void Members(MemberList& m) override;
    void Initialize(const IMinigameAttempt& attempt) override;

private:
    Ref<Text> title_;
    std::string outOfTimeText_, outOfSpaceText_;
};
}  // namespace heap
