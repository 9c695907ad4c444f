// Registries with which other rooms can extend choices. Most of them can be used like one of their
// entries, and then ask the entries in turn.
#pragma once
#include "IChosenCustomizationValidator.h"
#include "ICustomizableButtonPool.h"
#include "ICustomizableButtonVisibility.h"
#include "ICustomizableVariationButtonFactory.h"
#include "ICustomizationAvailabilityProvider.h"
#include "ICustomizationPrizeHandler.h"
#include "IVariationSorter.h"

struct ICustomizationModel;

// Stops at the first refusal.
class ChosenCustomizationValidatorRegistry final : public IChosenCustomizationValidatorRegistry,
                                                   public IChosenCustomizationValidator {
public:
    // Keeps only the address, and there is no way to unregister, so the validator must live for as
    // long as the registry is asked.
    void Register(IChosenCustomizationValidator& validator) override {
        validators_.push_back(&validator);
    }
    // The shared arguments are taken by value so that the routine holds its own copies while it is
    // suspended. The answer comes back through the result, which each validator gets in turn.
    Routine ValidateSelection(SharedCustomizable customizable, SharedVariation variation,
                              EnumeratorResult<ChosenCustomizationValidatorResult> result) override;

private:
    std::vector<IChosenCustomizationValidator*> validators_;
};

// Unlike the registries that stop at an answer, this one runs every sorter, in the order of
// registration and on the same collection. A later sorter therefore works on what the earlier ones
// left, and without sorters the collection stays as it was passed in.
class VariationSorterRegistry final : public IVariationSorterRegistry, public IVariationSorter {
public:
    void RegisterSorter(IVariationSorter& sorter) override { sorters_.push_back(&sorter); }
    void Sort(const SharedCustomizable& customizable,
              const std::vector<SharedVariation>& variations,
              SortedVariationCollection& sortedVariations) override {
        for (IVariationSorter* const sorter : sorters_)
            sorter->Sort(customizable, variations, sortedVariations);
    }

private:
    std::vector<IVariationSorter*> sorters_;
};

// Being a factory itself, it can be passed wherever one button factory is expected. It doesn't
// override IsExcluded, so an exclusion by one of its entries only shows as a null button from
// TryCreateButton.
class CustomizableVariationButtonFactoryRegistry final
    : public ICustomizableVariationButtonFactoryRegistry,
      public ICustomizableVariationButtonFactory {
public:
    explicit CustomizableVariationButtonFactoryRegistry(
        ICustomizableVariationButtonFactory& defaultFactory)
        : defaultFactory_(defaultFactory) {}
    // If two factories have the same order, the one that was registered first is asked first.
    void Register(ICustomizableVariationButtonFactory& factory) override;
    // Isn't used to sort this registry's own entries. It would only count if the registry were
    // registered in another one.
    int Order() const override { return 0; }
    std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                          const SharedVariation& variation) override;

private:
    // Kept out of the list so that it comes last whatever the orders are. Even a factory with
    // order -1 is asked before it.
    ICustomizableVariationButtonFactory& defaultFactory_;
    // Sorted from the highest order to the lowest. Register reads each order when it inserts, so a
    // factory whose order changes later isn't moved.
    std::vector<ICustomizableVariationButtonFactory*> factories_;
};

class CustomizableButtonVisibilityRegistry final : public ICustomizableButtonVisibilityRegistry {
public:
    void Register(const ICustomizableButtonVisibilityHandler& handler) override {
        handlers_.push_back(&handler);
    }
    // One handler's yes is enough, so a further handler can make more buttons visible but can't
    // hide one that another handler shows.
    bool IsVisible(const std::string& customizableId, CustomizableType type) const override;

private:
    std::vector<const ICustomizableButtonVisibilityHandler*> handlers_;
};

// Shows buttons for everything that the player has already been able to choose in the story.
class CustomizationModelCustomizableButtonVisibilityChecker final
    : public ICustomizableButtonVisibilityHandler {
public:
    explicit CustomizationModelCustomizableButtonVisibilityChecker(
        const ICustomizationModel& customizationModel)
        : customizationModel_(customizationModel) {}
    bool IsVisible(const std::string& customizableId, CustomizableType type) const override;

private:
    // Asked again on every call. Nothing is cached here, so a change in the model counts from the
    // next call.
    const ICustomizationModel& customizationModel_;
};

// Only collects the handlers. It doesn't call them, so whoever reads the list decides when and in
// what order they run.
class CustomizationPrizeHandlerRegistry final : public ICustomizationPrizeHandlerRegistry {
public:
    // Returns the list itself and not a copy. Don't register a handler while going through it,
    // because growing the vector can invalidate iterators.
    const std::vector<ICustomizationPrizeHandler*>& Handlers() const override { return handlers_; }
    void Register(ICustomizationPrizeHandler& prizeHandler) override {
        handlers_.push_back(&prizeHandler);
    }

private:
    std::vector<ICustomizationPrizeHandler*> handlers_;
};

// The three questions are independent of each other but share one rule in All. A single provider
// can turn any of them into a no, and no provider can overrule that.
class CustomizationAvailabilityProviderRegistry final
    : public ICustomizationAvailabilityProviderRegistry {
public:
    void Register(const ICustomizationAvailabilityProvider& provider) override {
        providers_.push_back(&provider);
    }
    bool IsVariationAvailable(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override {
        return All(&ICustomizationAvailabilityProvider::IsVariationAvailable, customizable,
                   variation);
    }
    bool IsVariationVisible(const SharedCustomizable& customizable,
                            const SharedVariation& variation) const override {
        return All(&ICustomizationAvailabilityProvider::IsVariationVisible, customizable,
                   variation);
    }
    // The same rule has a wider effect here: until a provider says otherwise, each variation
    // counts as preferred.
    bool IsVariationPreferred(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override {
        return All(&ICustomizationAvailabilityProvider::IsVariationPreferred, customizable,
                   variation);
    }

private:
    using Question = bool (ICustomizationAvailabilityProvider::*)(const SharedCustomizable&,
                                                                  const SharedVariation&) const;
    // The question is a pointer to one of the provider's methods, so a further question of the
    // same signature only needs another short method that calls this.
    bool All(Question question, const SharedCustomizable& customizable,
             const SharedVariation& variation) const;

    std::vector<const ICustomizationAvailabilityProvider*> providers_;
};

// Asks the registered pools before the default one.
class CustomizableButtonPoolRegistry final : public ICustomizableButtonPoolRegistry {
public:
    explicit CustomizableButtonPoolRegistry(ICustomizableButtonPool& defaultPool)
        : defaultPool_(defaultPool) {}
    // Register a pool before LoadPool has finished its loop, or that routine won't load it.
    void Register(ICustomizableButtonPool& buttonPool) override {
        buttonPools_.push_back(&buttonPool);
    }
    // Loads the default pool first, although Create asks it last.
    Routine LoadPool() override;
    CustomizableButton* Create(ICustomizableVisualizer& customizableVisualizer) override;
    // Asks in the same order as Create and returns whether a pool returned true for the button.
    bool Destroy(CustomizableButton& button) override;

private:
    std::vector<ICustomizableButtonPool*> buttonPools_;
    ICustomizableButtonPool& defaultPool_;
};
