// The icons of the pieces that a goal needs.
#pragma once
#include "board/model/MatchColors.h"
#include "engine/node/component.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/vector.h"

// An icon in a slot of the goal panel.
class VisualGoalPiece : public Component {
public:
    virtual void Initialize(MatchColors colors) = 0;
};

// An icon that can also fly from the board into the panel.
class VisualAnimatingGoalPiece : public VisualGoalPiece {
public:
    // The delay is added to the flight time.
    virtual Routine Animate(Vector3 from, Vector3 to, Vector2 goalSize, float delay) = 0;
    virtual void SetGoal(Vector3 to) = 0;  // the slot may move during the flight
};
