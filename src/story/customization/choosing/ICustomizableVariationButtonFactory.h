// Creates the buttons with which variations are chosen.
#pragma once
#include "foundation/events/event.h"
#include "story/customization/core/SharedCustomizable.h"

class Node;

// A component on the top node of such a button.
struct ICustomizableVariationButton {
    virtual ~ICustomizableVariationButton() = default;
    Event<> ButtonClicked;
    virtual Node& Root() = 0;
    virtual bool IsMarkedNew() const { return false; }
};

struct ICustomizableVariationButtonFactory {
    virtual ~ICustomizableVariationButtonFactory() = default;
    virtual int Order() const = 0;  // the highest one is asked first
    // If true, the variation gets no button, and no further factory is asked.
    virtual bool IsExcluded(const SharedCustomizable&, const SharedVariation&) const {
        return false;
    }
    // A node with an ICustomizableVariationButton, which the caller adds to its tree. Null if the
    // next factory should be asked.
    virtual std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                                  const SharedVariation& variation) = 0;
};

struct ICustomizableVariationButtonFactoryRegistry {
    virtual ~ICustomizableVariationButtonFactoryRegistry() = default;
    virtual void Register(ICustomizableVariationButtonFactory& factory) = 0;  // owned by the caller
};
