// Creates the buttons for answers. Each has a text, because a picture can't show what is said.
#pragma once
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"

class StoryChoiceButtonFactory final : public ICustomizableVariationButtonFactory {
public:
    explicit StoryChoiceButtonFactory(ICustomizableVariationButtonFactoryRegistry& registry) {
        registry.Register(*this);
    }
    int Order() const override { return 100; }
    std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                          const SharedVariation& variation) override;
};
