// An icon in the colour of its piece, if it has one. It flies in a bow, grows and throws a shadow
// meanwhile.
#pragma once
#include "VisualGoalPiece.h"
#include "board/view/board/ColourPictures.h"
#include "engine/node/node.h"
#include "foundation/values/curve.h"
#include "ui/flights/BezierCurves.h"

class Image;

// How all icons fly. Lengths are units of the canvas.
struct ColorableAnimatingGoalPieceConfiguration : Component {
    void Members(MemberList& m) override;
    float FlightTime(float distance) const;  // in seconds

    Curve scaleCurve, shadowOffsetCurve;
    Vector3 shadowLocalOffsetPosition;
    float moveDuration = 0.6f;  // for the base distance
    float baseDistanceForDurationCalculation = 1;
    float minDurationMultiplier = 1, maxDurationMultiplier = 1;
};

class ColorableAnimatingGoalPiece : public VisualAnimatingGoalPiece {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void Initialize(MatchColors colors) override;
    Routine Animate(Vector3 from, Vector3 to, Vector2 goalSize, float delay) override;
    void SetGoal(Vector3 to) override;

private:
    void ShowPartOfFlight(float part);

    Ref<Image> icon_, shadow_;
    Ref<Node> scaleContainer_;
    Vector2 ownScale_{1, 1};  // of the container, at which it lands
    Ref<ColorableAnimatingGoalPieceConfiguration> configuration_;
    Ref<FlyingCubicBezierGoal> path_;
    const Picture* picture_ = nullptr;  // for all colours that have none of their own
    ColourPictures pictures_;
};
