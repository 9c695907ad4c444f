// The part of the view that shows the goals.
#pragma once
#include "level/session/ILevelAttemptViewController.h"

struct ICollectGoalPanel;

struct ICollectGoalPanelComponent : ILevelAttemptViewComponent {
    virtual ICollectGoalPanel& Panel() = 0;
};
