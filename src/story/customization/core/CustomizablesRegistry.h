#pragma once
#include "ICustomizableVisualizer.h"
#include "ICustomizablesRegistry.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/locations/IStageGuest.h"

#include <map>

class CustomizableIdList final : public ICustomizableIdList {
public:
    void Register(const std::string& customizableId, std::string otherCustomizable) override;
    void Remove(const std::string& customizableId, const std::string& otherCustomizable) override;
    const std::vector<std::string>* TryGet(const std::string& customizableId) const override;

private:
    std::map<std::string, std::vector<std::string>> customizableIdLists_;
};

class CustomizablesRegistry final : public ICustomizablesRegistry {
public:
    SharedCustomizable TryGetCustomizableFromId(const std::string& id) const override;
    void RegisterCustomizable(SharedCustomizable customizable) override;
    void RemoveCustomizable(const ICustomizable& customizable) override;
    std::vector<SharedCustomizable> IterateAllCustomizables() const override;
    void AddPreferredVariationIds(const std::string& id,
                                  const std::vector<std::string>& variationIds) override;
    void RemovePreferredVariationIds(const std::string& id,
                                     const std::vector<std::string>& variationIds) override;
    const std::vector<std::string>* TryGetPreferredVariationIds(
        const std::string& id) const override {
        return preferredVariationIds_.TryGet(id);
    }
    ICustomizableIdList& Secondaries() override { return secondaries_; }
    ICustomizableIdList& Connections() override { return connections_; }
    void InvokeConnectionChanged() override { ConnectionChanged.Raise(); }

private:
    using Registered = std::pair<std::string, SharedCustomizable>;
    std::vector<Registered> customizables_;  // in the order of registration
    CustomizableIdList secondaries_, connections_, preferredVariationIds_;
};

class CustomizableVisualizerRegistry final : public ICustomizableVisualizerRegistry {
public:
    void Add(ICustomizableVisualizer& visualizer) override;
    void Remove(ICustomizableVisualizer& visualizer) override;
    ICustomizableVisualizer* TryGetVisualizer(const std::string& id) const override;
    std::vector<ICustomizableVisualizer*> IterateAll() const override;

private:
    std::map<std::string, std::vector<ICustomizableVisualizer*>> visualizers_;
};

class CustomizableVisualizerHandler : ComponentLifecycleHandler<ICustomizableVisualizer> {
public:
    explicit CustomizableVisualizerHandler(ICustomizableVisualizerRegistry& registry)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          customizableVisualizerRegistry_(registry) {}

private:
    // False for people in views, because nothing can be chosen there.
    static bool BelongsToPlace(ICustomizableVisualizer& visualizer) {
        return !StageOf(dynamic_cast<Component&>(visualizer).Owner());
    }
    void InitializeComponent(ICustomizableVisualizer& visualizer) override {
        if (BelongsToPlace(visualizer)) customizableVisualizerRegistry_.Add(visualizer);
    }
    void TeardownComponent(ICustomizableVisualizer& visualizer) override {
        if (BelongsToPlace(visualizer)) customizableVisualizerRegistry_.Remove(visualizer);
    }

    ICustomizableVisualizerRegistry& customizableVisualizerRegistry_;
};
