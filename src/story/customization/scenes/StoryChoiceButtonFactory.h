// Creates the buttons for answers. They show text, because a picture can't show an answer.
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
