// The parts of the track that show the player's progress: the bar with its stage markers, the flag
// of the last street reached, the rope, and the scrolling.
#pragma once
#include "LevelRushAnimation.h"

class ClipPlayer;
class Clip;
class ScrollView;
class Text;

// Moves an element to this position on its track, no matter where its template places it.
void SetTrackPosition(Node& element, float x);

class LevelRushProgressBar : public Component, public IProgressAnimator, public IStageAnimator {
public:
    void Members(MemberList& m) override;

    void Initialize(const StagePositions& positions) override;
    void SnapTo(const ViewProgress& progress) override;
    Routine AnimateProgress(const ProgressTransition& way) override;
    Routine AnimatePostProgress(const ViewProgress& current) override;
    void Animate(int currentStage) override;

private:
    void Show(float x);

    Ref<Clip> mask_;
    Ref<Node> stageMarkerTemplate_, stageIndicator_;
    Ref<Text> stageNumber_;
    StagePositions positions_;
};

class LevelRushCheckpointIndicator : public Component, public ITierAnimator {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void Animate(bool isCurrent) override;

private:
    Ref<Node> indicator_;
    Ref<ClipPlayer> animator_;
    std::string enableClip_, disableClip_;
    bool wasCurrentTier_ = false;
};

// The rope that pulls the rider back. It's only visible during a setback.
class LevelRushRope : public Component, public IProgressAnimator {
public:
    void Members(MemberList& m) override;
    void Initialize(const StagePositions&) override {}
    void SnapTo(const ViewProgress&) override;
    Routine AnimatePreProgress(const ProgressTransition& way) override;
    Routine AnimatePostProgress(const ViewProgress& current) override;

private:
    Ref<Node> visualRoot_;
    Ref<ClipPlayer> animator_;
    std::string engageAnim_, releaseAnim_;
};

class LevelRushAutoScroll : public Component, public IProgressAnimator {
public:
    void Members(MemberList& m) override;
    void Initialize(const StagePositions& positions) override;
    void SnapTo(const ViewProgress& progress) override;
    Routine AnimateProgress(const ProgressTransition& way) override;
    Routine ShowStage(const ViewProgress& stage) override;
    void OnUpdate() override;

private:
    static Routine ScrollTo(Ref<LevelRushAutoScroll> self, float to, float duration, Curve curve);
    void Show(float place);

    Ref<ScrollView> scrollRect_;
    std::vector<float> normalPositions_;
    float position_ = 0, width_ = 0;
};
