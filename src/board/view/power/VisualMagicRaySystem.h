// The rays that magic pieces send to their targets.
#pragma once
#include "MagicRayMesh.h"
#include "board/model/MatchColors.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualPiece.h"
#include "foundation/fibers/fiber_runner.h"

// A flying ray. If its target is destroyed, it continues to where the target was last.
class MagicRayData {
public:
    MagicRayData(VisualPiece& magic, VisualPiece& target, float delay, MatchColors color);

    void Step(float duration);
    bool IsWaiting() const { return delay_ > 0; }
    bool Completed() const { return progress_ >= 1; }
    float Progress() const { return progress_; }
    MatchColors Color() const { return color_; }

    const VisualPiece* Magic() const { return magic_.Get(); }
    Vector2 GetEndPosFromTarget();

private:
    Ref<VisualPiece> magic_, target_;
    MatchColors color_;
    float delay_, timer_ = 0,  // seconds
        progress_ = 0;         // from 0 to 1
    Vector2 targetPosition_;
};

class VisualMagicRaySystem : public VisualSystem, public IPlayingAnimation {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard&, VisualBoard& visualBoard) override { visualBoard_ = &visualBoard; }
    void OnUpdate() override;

    // Starts after delay seconds. Does nothing if there is no target.
    void StartRay(VisualPiece& magic, VisualPiece* target, float delay, bool useTargetColor);
    Colour GetRayColor(MatchColors colors) const;

    bool IsPlaying() const override { return !rays_.empty() || !fiberRunner_.IsDone(); }

    // Runs effects that may outlast the magic piece.
    void Run(Routine routine) { fiberRunner_.Run(std::move(routine)); }

private:
    void AnimateRays();
    void BuildRayQuads();

    Ref<MagicRayMesh> rayRenderer_;
    MagicRayLook look_;
    Colour defaultColor_;
    HapticFeedbackType hapticFeedbackWhenReached_ = HapticFeedbackType::Light;

    VisualBoard* visualBoard_ = nullptr;
    std::vector<MagicRayData> rays_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
