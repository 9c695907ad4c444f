#pragma once
#include "ICustomizableVariationButtonFactory.h"

struct IOutfitsCustomizationModel;

// Always creates a button. It has the variation's icon, or a number if there is none.
class DefaultCustomizableVariationButtonFactory final : public ICustomizableVariationButtonFactory {
public:
    explicit DefaultCustomizableVariationButtonFactory(
        const IOutfitsCustomizationModel& outfitsModel)
        : outfitsModel_(outfitsModel) {}
    int Order() const override { return 0; }
    std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                          const SharedVariation& variation) override;

private:
    const IOutfitsCustomizationModel& outfitsModel_;
};
