// What choosing needs of rooms that aren't there yet. Each gives way to the first system that
// offers the same.
#pragma once
#include "ICustomizableButtonPool.h"
#include "story/episodes/IEpisodeCharacterCustomizablesFactory.h"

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
