// Shows the moves that are left. Added moves fly to the number, which grows for a moment when
// they arrive.
#pragma once
#include "MovesWidget.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class Particles;

// The flying label.
class AnimatingAddMoves : public Component {
public:
    void Members(MemberList& m) override { m("movesText", movesText_); }
    void SetMovesToAddText(int movesToAdd);

private:
    Ref<Text> movesText_;
};

class MainLevelsMoveWidget : public MovesWidget {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    Routine AnimateAddedMoves(int addedMoves, int movesBeforeAddition) override;

private:
    static Routine Animate(Ref<MainLevelsMoveWidget> widget, int added, int before);
    Ref<Node> CreateAddedMovesLabel(int addedMoves);
    Routine Fly(const Ref<Node>& label) const;
    void Land(int moves);

    TemplatePath animatingAddMovesTemplate_;
    Ref<Node> animateAddedMoveFromPivot_;
    Curve addedMovesAnimationCurve_, scaleCurve_, movesTextScaleCurve_;
    float addedMovesAnimationDuration_ = 0;  // seconds
    float bezierCurveWeight_ = 0;            // how much the path bends, relative to its length
    Ref<Particles> addedMovesImpactEffect_;
    Fiber movesFiber_{FiberBucket::Manual};
};
