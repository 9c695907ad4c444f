// What choosing needs of rooms that aren't there yet. Each gives way to the first system that
// offers the same.
#pragma once
#include "ICustomizableButtonPool.h"
#include "story/episodes/IEpisodeCharacterCustomizablesFactory.h"
#include "story/props/ICachedPropVariationLoader.h"
#include "story/props/IPropVisualizerController.h"

struct NoProps final : IPropVisualizerController, ICachedPropVariationLoader {
    void InitializeComponent(PropVisualizer&) override {}
    void TeardownComponent(PropVisualizer&) override {}
    void Step() override {}
    bool AnyAnimating() const override { return false; }
    void PlayBuildAnimation(const std::string&) override {}
    std::vector<IPropVariationVisualizer*> IterateVariationVisualizers(
        const std::string&) override {
        return {};
    }
    Routine CacheVariations(std::vector<SharedVariation>) override { co_return; }
    void ClearCache() override {}
};

struct NoCustomizableButtons final : ICustomizableButtonPool {
    Routine LoadPool() override { co_return; }
    CustomizableButton* Create(ICustomizableVisualizer&) override { return nullptr; }
    bool Destroy(CustomizableButton&) override { return false; }
};

struct NobodyToDress final : IEpisodeCharacterCustomizablesFactory {
    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables() override {
        return nullptr;
    }
    const EpisodeCharacterCustomizableCollection* TryCreateCustomizables(const Episode*) override {
        return nullptr;
    }
};
