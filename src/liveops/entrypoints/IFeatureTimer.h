// Returns how much time a feature has left. Labels find the timer by the feature's type.
#pragma once
#include <string>

struct IFeatureTimer {
    virtual ~IFeatureTimer() = default;
    virtual std::string FeatureType() const = 0;
    virtual int GetSecondsLeft() const = 0;
    virtual std::string CustomLabel() const = 0;  // shown when no time is left; empty: shows "0s"
};

struct IFeatureTimerRegistry {
    virtual ~IFeatureTimerRegistry() = default;
    // Must be called before any of the timer's labels is created. Throws if the feature already has
    // a timer.
    virtual void RegisterFeatureTimer(IFeatureTimer& featureTimer) = 0;
    virtual IFeatureTimer* GetFeatureTimer(std::string_view featureType) const = 0;  // or null
};
