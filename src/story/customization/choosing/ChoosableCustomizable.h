#pragma once
#include "IChoosableCustomizable.h"

struct ICharacterCustomizablesFinder;
struct ICustomizablesRegistry;
struct IOutfitsCustomizationModel;
struct IVariationSorter;

class ChoosableCustomizable final : public IChoosableCustomizable {
public:
    struct Parts {
        SharedCustomizable main, secondary;
        std::vector<SharedCustomizable> connected;
        std::optional<std::vector<SharedVariation>> mainPreferredVariations;
    };
    ChoosableCustomizable(Parts parts, IVariationSorter& sorter,
                          const IOutfitsCustomizationModel& outfitsCustomizationModel)
        : parts_(std::move(parts)),
          sorter_(sorter),
          outfitsCustomizationModel_(outfitsCustomizationModel) {}

    const SharedCustomizable& MainCustomizable() const override { return parts_.main; }
    const SharedCustomizable& SecondaryCustomizable() const override { return parts_.secondary; }
    const std::vector<SharedCustomizable>& ConnectedCustomizables() const override {
        return parts_.connected;
    }
    std::vector<SharedCustomizable> AllCustomizables() const override;
    std::vector<SharedVariation> AllVariations() const override;
    const std::optional<std::vector<SharedVariation>>& MainPreferredVariations() const override {
        return parts_.mainPreferredVariations;
    }
    SortedVariationCollection GetSortedVariationCollection(
        const SharedCustomizable& customizable) const override;

private:
    bool IsVariationValid(const ICustomizableVariation& variation) const;

    const Parts parts_;
    IVariationSorter& sorter_;
    const IOutfitsCustomizationModel& outfitsCustomizationModel_;
};

class ChoosableCustomizableFactory final : public IChoosableCustomizableFactory {
public:
    ChoosableCustomizableFactory(ICustomizablesRegistry& customizablesRegistry,
                                 IVariationSorter& sorter,
                                 const ICharacterCustomizablesFinder& characterCustomizablesFinder,
                                 const IOutfitsCustomizationModel& outfitsCustomizationModel)
        : customizablesRegistry_(customizablesRegistry),
          sorter_(sorter),
          characterCustomizablesFinder_(characterCustomizablesFinder),
          outfitsCustomizationModel_(outfitsCustomizationModel) {}

    std::shared_ptr<const IChoosableCustomizable> Create(SharedCustomizable customizable) override;

private:
    SharedCustomizable FindSecondary(const std::string& id) const;
    std::optional<std::vector<SharedVariation>> FindPreferredVariations(
        const ICustomizable& customizable) const;

    ICustomizablesRegistry& customizablesRegistry_;
    IVariationSorter& sorter_;
    const ICharacterCustomizablesFinder& characterCustomizablesFinder_;
    const IOutfitsCustomizationModel& outfitsCustomizationModel_;
};
