// The part of the screen that has the goals.
#pragma once
#include "level/session/ILevelAttemptViewController.h"

struct ICollectGoalPanel;

struct ICollectGoalPanelComponent : ILevelAttemptViewComponent {
    virtual ICollectGoalPanel& Panel() = 0;
};
