// The screen with which the player chooses how something looks. It knows nothing of what is stored:
// the flow tells it what to show, and hears of each touch. Its component is an IView as well.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct ChooseCustomizationFlowParameters;
struct IChoosableCustomizable;
struct ICustomizableVariationButton;
struct ICustomizableVariationButtonFactory;

struct IChooseCustomizationView {
    virtual ~IChooseCustomizationView() = default;

    Event<> CancelClicked, AcceptClicked;
    Event<const SharedCustomizable&> CustomizableClicked;  // a tab
    Event<const SharedCustomizable&, const SharedVariation&> VariationChanged;

    virtual void UpdateUI(const IChoosableCustomizable& customizable,
                          ICustomizableVariationButtonFactory& factory,
                          const ChooseCustomizationFlowParameters& parameters) = 0;
    virtual void UpdateTabs(const IChoosableCustomizable& customizable,
                            const std::vector<SharedCustomizable>& customizables,
                            const ChooseCustomizationFlowParameters& parameters) = 0;
    virtual void SetLockedTabs(bool isLocked) = 0;
    virtual double DelayBeforeFadingOut() const = 0;  // seconds

    virtual void HideFlowUI(bool hide) = 0;  // what leads out of it, and its options
    virtual void DisableAccept() = 0;        // hides it
    virtual void EnableAccept() = 0;
    virtual void HideSecondary() = 0;  // the second row
    virtual void ShowSecondary() = 0;
    virtual void FocusMainVariation(const OptionalId& variationId) = 0;  // scrolls there
    virtual void FocusSecondaryVariation(const OptionalId& variationId) = 0;

    // What can be seen and pressed now, the first row first.
    struct Choice {
        SharedVariation variation;
        ICustomizableVariationButton* button = nullptr;
    };
    virtual std::vector<Choice> Choices() const = 0;
};
