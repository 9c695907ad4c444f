// Creates the buttons for answers, which show the answer's text.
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
