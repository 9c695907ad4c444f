// Stands in until there are tutorials.
#pragma once
#include "ITutorials.h"

struct NoTutorials : ITutorials, ITutorialInvoker {
    const ViewTutorials::TutorialDefinition* RunningTutorial() const override { return nullptr; }
    void TryRunTutorial() override {}
};
