// How live features come to their buttons at the sides of the main screen. The configuration says
// which of them stand in which column, and in which order: "FeatureSideButtonsPriority".
#pragma once
#include "engine/node/component.h"

// What each of these buttons is built on.
class FeatureSideButtonInstance : public Component {};

struct IFeatureSideButtonFactory {
    virtual ~IFeatureSideButtonFactory() = default;
    virtual std::string Id() const = 0;   // by which the configuration names it, in any letters
    virtual bool CanBeShown() const = 0;  // right now
    // A new one below the parent; null when there is nothing to show.
    virtual FeatureSideButtonInstance* CreateInstance(Node& parent) = 0;
    virtual void DestroyInstance(FeatureSideButtonInstance& instance) = 0;  // one of its own
    // Whether a new one would look different: then it takes its place.
    virtual bool IsOutdated(const FeatureSideButtonInstance&) const { return false; }
};

struct IFeatureSideButtonsRegistry {
    virtual ~IFeatureSideButtonsRegistry() = default;
    // Neither changes what is shown: for that there is the refresher.
    virtual void Register(IFeatureSideButtonFactory& button) = 0;
    virtual void Unregister(IFeatureSideButtonFactory& button) = 0;
};

struct IFeatureSideButtonsRefresher {
    virtual ~IFeatureSideButtonsRefresher() = default;
    // Call it when an answer of CanBeShown has changed. Buttons that stay are the same objects.
    virtual void RefreshActiveContainers() = 0;
};
