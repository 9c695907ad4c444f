// Which features have their buttons in which column, and in which order.
#pragma once
#include "IFeatureSideButtonFactory.h"

#include <memory>

struct FeatureSideButtonContainerConfig {
    std::string Id;
    int MaxVisible = 1;
    std::vector<std::string> Priorities;  // ids of factories, the first ones count most
    void Members(MemberList& m);
};

struct FeatureSideButtonsPriorityConfig {
    std::vector<FeatureSideButtonContainerConfig> Containers;
    void Members(MemberList& m);

    // Ids are the same in any letters, small or capital. Null: there is none.
    const FeatureSideButtonContainerConfig* Find(std::string_view containerId) const;
    // The first one that lists this feature.
    const FeatureSideButtonContainerConfig* FindWith(std::string_view factoryId) const;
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

    // Those that can be shown, the most important first, and no more than there is room for.
    std::vector<IFeatureSideButtonFactory*> GetFactoriesForContainer(
        std::string_view containerId) const;

private:
    IFeatureSideButtonFactory* FindShown(std::string_view id) const;

    std::shared_ptr<const FeatureSideButtonsPriorityConfig> config_;
    const FeatureSideButtonsRegistry& registry_;
};
