// Makes the buttons with which variations are chosen.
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
    virtual int Order() const = 0;  // the highest is asked first
    // It has no button at all: nobody else is asked.
    virtual bool IsLeftOut(const SharedCustomizable&, const SharedVariation&) const {
        return false;
    }
    // A node with an ICustomizableVariationButton, for the caller to place; none: ask the next one.
    virtual std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                                  const SharedVariation& variation) = 0;
};

struct ICustomizableVariationButtonFactoryRegistry {
    virtual ~ICustomizableVariationButtonFactoryRegistry() = default;
    virtual void Register(ICustomizableVariationButtonFactory& factory) = 0;  // the caller keeps it
};
