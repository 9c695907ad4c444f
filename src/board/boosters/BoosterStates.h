// The data that the rules pass on to a booster's view. Times are in seconds.
#pragma once
#include "IBoardBooster.h"

// For a booster that enters at the edge of the board and sweeps along a row or a column.
struct BoosterHitLineState final : BoosterRunState {
    Coord dir;
    Coord origin;     // the tapped cell; once the booster runs, the cell where the line begins
    float speed = 0;  // cells per second
    float warmUpTime = 0.1f, moveToStartTime = 0.5f, delayAfterAnimation = 0.5f;
    float blockGravityTime = 0.6f;
    bool complete = false;
};

struct BoosterHitSingleState final : BoosterRunState {
    // Until the attack. The piece is hit one tick later, and that's when the view's hammer strikes.
    float hitSingleDelay = 0;
    float particlesDelay = 0, animationDuration = 0;  // only for the view
};

struct BoosterShuffleState final : BoosterRunState {
    // Until the shuffle, which then waits for a stable board. The animation in content/Figures/gust
    // is at its strongest when the pieces start to fly.
    float shuffleBoosterDelay = 0;
    float shuffleVisualBoosterDelay = 0;  // only for the view
};
