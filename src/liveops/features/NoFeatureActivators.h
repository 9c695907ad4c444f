// Stands in until there are live features.
#pragma once
#include "IFeatureActivatorRunner.h"

struct NoFeatureActivators : IFeatureActivatorRunner {
    void Run() override {}
};
