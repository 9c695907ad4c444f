// A goal's icon in the colour of its piece. It flies in an arc. During the flight, it grows and
// casts a shadow.
#pragma once
#include "VisualGoalPiece.h"
#include "board/view/board/ColourPictures.h"
#include "engine/node/node.h"
#include "foundation/values/curve.h"
#include "ui/flights/BezierCurves.h"

class Image;

// How all icons fly. Lengths are in units of the canvas. Most icons get these numbers from
// GameBoard/GoalIcon, but the parcel, the kettle and the urn have copies of their own.
struct ColorableAnimatingGoalPieceConfiguration : Component {
    void Members(MemberList& m) override;
    float FlightTime(float distance) const;  // in seconds

    Curve scaleCurve, shadowOffsetCurve;
    Vector3 shadowLocalOffsetPosition;
    float moveDuration = 0.6f;  // seconds, for the base distance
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
    void SetFlightProgress(float part);

    Ref<Image> icon_, shadow_;
    Ref<Node> scaleContainer_;
    Vector2 ownScale_{1, 1};  // the container's scale in the template
    Ref<ColorableAnimatingGoalPieceConfiguration> configuration_;
    Ref<FlyingCubicBezierGoal> path_;
    const Picture* picture_ = nullptr;  // for colours without a picture of their own
    ColourPictures pictures_;
};
