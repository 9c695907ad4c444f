// Stands in until there are tutorials on views.
#pragma once
#include "ITutorialDriver.h"

struct NoViewTutorialDriver : IViewTutorialDriver {
    Routine Enable(bool) override { return {}; }
    std::string Report() const override { return "view none\ndone none"; }
    bool IsRunning() const override { return false; }
    Routine Follow(EnumeratorResult<std::string>) override { return {}; }
};
