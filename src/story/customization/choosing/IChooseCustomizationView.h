// The screen in which the player chooses how something looks. It doesn't read what is stored: the
// flow sets what it shows, and listens to each touch. Its component is also an IView.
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

    virtual void HideFlowUI(bool hide) = 0;  // the cancel button and the options
    virtual void DisableAccept() = 0;        // hides the button
    virtual void EnableAccept() = 0;
    virtual void HideSecondary() = 0;  // the second row
    virtual void ShowSecondary() = 0;
    virtual void FocusMainVariation(const OptionalId& variationId) = 0;  // scrolls there
    virtual void FocusSecondaryVariation(const OptionalId& variationId) = 0;

    // The buttons that can be pressed right now, first row first.
    struct Choice {
        SharedVariation variation;
        ICustomizableVariationButton* button = nullptr;
    };
    virtual std::vector<Choice> Choices() const = 0;
};
