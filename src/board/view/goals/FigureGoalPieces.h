// Goal icons that are animated figures.
#pragma once
#include "VisualGoalPiece.h"
#include "engine/motion/figure.h"

class FlyingCubicBezierGoal;
struct ColorableAnimatingGoalPieceConfiguration;

class FigureGoalPiece : public VisualAnimatingGoalPiece {
public:
    void Members(MemberList& m) override;
    void Initialize(MatchColors colors) override;
    void SetGoal(Vector3 to) override;

protected:
    // Returns the flight time in seconds, which only depends on the distance.
    float BeginFlight(Vector3 from, Vector3 to, Vector2 goalSize);
    Routine MoveAlongPath(float seconds);
    Routine MoveLocalSkeldaPosition(float seconds);

    Ref<Figure> skelda_;
    float localPositionDurationMultiplier_ = 1;

private:
    Ref<Node> visualPivot_;  // gets the size of the icon in the slot
    Ref<FlyingCubicBezierGoal> bezierData_;
    Ref<ColorableAnimatingGoalPieceConfiguration> configuration_;
    Vector3 startLocalPosition_, endLocalPosition_;  // of the figure, during the flight
};

// For items that have reached the bottom of the board.
class VisualAnimatingDropperGoalPiece : public FigureGoalPiece {
public:
    void Members(MemberList& m) override;
    Routine Animate(Vector3 from, Vector3 to, Vector2 goalSize, float delay) override;

private:
    std::string moveToGoalAnimation_;
    float delayAfterStartingAnimation_ = 0;  // seconds
};

// For items that a collector releases with each hit. They play an animation before they fly.
class VisualAnimationLimitedCollectorGoalPiece : public FigureGoalPiece {
public:
    void Members(MemberList& m) override;
    Routine Animate(Vector3 from, Vector3 to, Vector2 goalSize, float delay) override;

private:
    std::string appearAnimation_, moveAnimation_;
};
