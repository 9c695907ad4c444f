// What the rules of a booster tell its view. Times in seconds.
#pragma once
#include "IBoardBooster.h"

// It comes in from the side and sweeps a line of cells.
struct BoosterHitLineState final : BoosterRunState {
    Coord dir;
    Coord origin;     // the tapped cell, and from the first step on the one where the line begins
    float speed = 0;  // cells a second
    float warmUpTime = 0.1f, moveToStartTime = 0.5f, delayAfterAnimation = 0.5f;
    float blockGravityTime = 0.6f;
    bool complete = false;
};

struct BoosterHitSingleState final : BoosterRunState {
    float hitSingleDelay = 0;                         // until the blow
    float particlesDelay = 0, animationDuration = 0;  // only for the view
};

struct BoosterShuffleState final : BoosterRunState {
    float shuffleBoosterDelay = 0;        // until the board shuffles, as soon as it's stable
    float shuffleVisualBoosterDelay = 0;  // only for the view
};
