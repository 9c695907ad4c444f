// Decides which features have buttons in which column, and in which order.
#pragma once
#include "IFeatureSideButtonFactory.h"

#include <memory>

struct FeatureSideButtonContainerConfig {
    std::string Id;
    int MaxVisible = 1;
    std::vector<std::string> Priorities;  // ids of factories, the most important first
    void Members(MemberList& m);
};

struct FeatureSideButtonsPriorityConfig {
    std::vector<FeatureSideButtonContainerConfig> Containers;
    void Members(MemberList& m);

    // Ids are compared without regard to case. Null if there is no such container.
    const FeatureSideButtonContainerConfig* Find(std::string_view containerId) const;
    // Returns the first container that lists this feature, or null.
    const FeatureSideButtonContainerConfig* FindContainerOf(std::string_view factoryId) const;
};

class FeatureSideButtonsRegistry : public IFeatureSideButtonsRegistry {
public:
    void Register(IFeatureSideButtonFactory& button) override { factories_.push_back(&button); }
    void Unregister(IFeatureSideButtonFactory& button) override;
    const std::vector<IFeatureSideButtonFactory*>& Factories() const { return factories_; }

private:
    std::vector<IFeatureSideButtonFactory*> factories_;
};

class FeatureSideButtonPriority {
public:
    FeatureSideButtonPriority(std::shared_ptr<const FeatureSideButtonsPriorityConfig> config,
                              const FeatureSideButtonsRegistry& registry)
        : config_(std::move(config)), registry_(registry) {}

    // Returns the factories whose buttons can be shown, the most important first, up to the
    // container's maximum.
    std::vector<IFeatureSideButtonFactory*> GetFactoriesForContainer(
        std::string_view containerId) const;

private:
    IFeatureSideButtonFactory* FindShown(std::string_view id) const;

    std::shared_ptr<const FeatureSideButtonsPriorityConfig> config_;
    const FeatureSideButtonsRegistry& registry_;
};
