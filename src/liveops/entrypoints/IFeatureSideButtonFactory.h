// Live features implement this to get a side button on the main screen.
// "FeatureSideButtonsPriority" in the configuration says which button is in which column, and in
// which order.
#pragma once
#include "engine/node/component.h"

// The base class of all side buttons.
class FeatureSideButtonInstance : public Component {};

struct IFeatureSideButtonFactory {
    virtual ~IFeatureSideButtonFactory() = default;
    virtual std::string Id() const = 0;   // its id in the configuration; case doesn't matter
    virtual bool CanBeShown() const = 0;  // right now
    // Creates a button below the parent. Returns null if there is nothing to show.
    virtual FeatureSideButtonInstance* CreateInstance(Node& parent) = 0;
    virtual void DestroyInstance(FeatureSideButtonInstance& instance) = 0;  // made by this factory
    // True if a new button would look different, and should replace this one.
    virtual bool IsOutdated(const FeatureSideButtonInstance&) const { return false; }
};

struct IFeatureSideButtonsRegistry {
    virtual ~IFeatureSideButtonsRegistry() = default;
    // These don't change what is shown. IFeatureSideButtonsRefresher does.
    virtual void Register(IFeatureSideButtonFactory& button) = 0;
    virtual void Unregister(IFeatureSideButtonFactory& button) = 0;
};

struct IFeatureSideButtonsRefresher {
    virtual ~IFeatureSideButtonsRefresher() = default;
    // Call this when the result of CanBeShown or IsOutdated may have changed. Other buttons aren't
    // created again.
    virtual void RefreshActiveContainers() = 0;
};
