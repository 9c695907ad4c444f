// Goal icons that are figures: they move on their way into the panel.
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
    // Seconds, by the distance alone.
    float BeginFlight(Vector3 from, Vector3 to, Vector2 goalSize);
    Routine MoveAlongPath(float seconds);
    Routine MoveLocalSkeldaPosition(float seconds);

    Ref<Figure> skelda_;
    float localPositionDurationMultiplier_ = 1;

private:
    Ref<Node> visualPivot_;  // takes the size of the goal's slot
    Ref<FlyingCubicBezierGoal> bezierData_;
    Ref<ColorableAnimatingGoalPieceConfiguration> configuration_;
    Vector3 startLocalPosition_, endLocalPosition_;  // of the figure, during the flight
};

// What has come down to the bottom of the board.
class VisualAnimatingDropperGoalPiece : public FigureGoalPiece {
public:
    void Members(MemberList& m) override;
    Routine Animate(Vector3 from, Vector3 to, Vector2 goalSize, float delay) override;

private:
    std::string moveToGoalAnimation_;
    float delayAfterStartingAnimation_ = 0;  // seconds
};

// What a collector gives with each hit: it appears first.
class VisualAnimationLimitedCollectorGoalPiece : public FigureGoalPiece {
public:
    void Members(MemberList& m) override;
    Routine Animate(Vector3 from, Vector3 to, Vector2 goalSize, float delay) override;

private:
    std::string appearAnimation_, moveAnimation_;
};
