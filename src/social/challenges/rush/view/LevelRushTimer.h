// A label that shows the time left in the mail run, or its state, such as "CLAIM".
#pragma once
#include "liveops/entrypoints/ClockLabel.h"
#include "social/challenges/rush/LevelRushViewState.h"

class LevelRushTimer : public ClockLabel<ViewTime> {};
