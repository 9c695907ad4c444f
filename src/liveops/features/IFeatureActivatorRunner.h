// Lets each live feature decide whether one of its runs begins or ends now.
#pragma once

struct IFeatureActivatorRunner {
    virtual ~IFeatureActivatorRunner() = default;
    virtual void Run() = 0;
};
