// The icon of a piece that a goal asks for. It stands in a slot of the goal panel, or flies there
// from the board.
#pragma once
#include "board/view/board/ColourPictures.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/toolkit/BezierCurves.h"

class Image;

// How all icons fly.
struct GoalFlight : Component {
    void Members(MemberList& m) override;

    Curve scaleCurve, shadowOffsetCurve;
    Vector3 shadowLocalOffsetPosition;
    float moveDuration = 0.6f;                     // seconds for the base distance
    float baseDistanceForDurationCalculation = 1;  // in units of the world
    float minDurationMultiplier = 1, maxDurationMultiplier = 1;
};

class VisualGoalPiece : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(MatchColors colors);

    // The delay lengthens the flight.
    Routine Animate(Vector3 from, Vector3 to, Vector2 size, float delay);

private:
    Ref<Image> icon_, shadow_;
    Ref<Node> scaleContainer_;
    Ref<GoalFlight> flight_;
    Ref<FlyingCubicBezierGoal> path_;
    const Picture* picture_ = nullptr;  // for all colours that have none of their own
    ColourPictures pictures_;
};
