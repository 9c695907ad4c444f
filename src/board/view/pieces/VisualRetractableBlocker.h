// Chains of blocks that retract. Either each block has a picture of its own, or the block at the
// root draws a tape measure over all of them.
#pragma once
#include "VisualTapeMeasureWidget.h"
#include "board/blockers/RetractableBlocker.h"
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualPiece.h"

class VisualRetractableBlocker : public VisualBusyState<RetractableBlockerBusyState> {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    struct DirectionPivot {
        Ref<Node> pivot;
        RetractableBlockerDirection direction = RetractableBlockerDirection::End;
        Vector3 scaleMask{1, 1, 1};  // how much it shrinks along each axis
        void Members(MemberList& m);
    };

    void ReflectState();
    Routine VisualizeBusyState(std::shared_ptr<RetractableBlockerBusyState> state) override;

    std::vector<DirectionPivot> directionPivots_;
};

// For chains that bend. They are shown in the same way.
class VisualMultiDirectionRetractableBlocker : public VisualRetractableBlocker {};

// Only the block at the root shows something: a straight tape over the whole chain. If the chain
// bends or is diagonal, each block shows its own part instead.
class VisualSingleDirectionRetractableBlocker : public VisualComponent,
                                                public IVisualPieceRevealAnimator {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void UpdateVisuals() override;
    void OnUpdate() override { ReflectState(); }

    void HidePiece() override;
    void RevealPiece() override { revealAnimationFiber_.Start(RevealAnimation()); }

private:
    bool DrawsChain() const { return state_; }
    float LogicalLength() const;
    void ReflectState();
    Routine RevealAnimation();

    Ref<VisualTapeMeasureWidget> widget_;
    Ref<Node> bentBlocks_;
    Curve revealAnimation_;
    const RetractableBlockerState* state_ = nullptr;  // of the root; null if no tape is drawn
    float length_ = 0;                                // after the last tick
    TickInterpolator interpolator_;
    float revealRatio_ = 1;
    Fiber revealAnimationFiber_;
};
