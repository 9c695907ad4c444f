// A label with the time that the mail run has left.
#pragma once
#include "liveops/entrypoints/ClockLabel.h"
#include "social/challenges/rush/LevelRushViewState.h"

class LevelRushTimer : public ClockLabel<ViewTime> {};
