// Provides the buttons next to things that players can restyle in a place.
#pragma once
#include "foundation/fibers/routine.h"

class CustomizableButton;
struct ICustomizableVisualizer;

struct ICustomizableButtonPool {
    virtual ~ICustomizableButtonPool() = default;
    virtual Routine LoadPool() = 0;
    virtual CustomizableButton* Create(ICustomizableVisualizer& customizableVisualizer) = 0;
    virtual bool Destroy(CustomizableButton& button) = 0;  // false if it's from another pool
};

// Can be used like a single pool, and asks all registered ones.
struct ICustomizableButtonPoolRegistry : ICustomizableButtonPool {
    virtual void Register(ICustomizableButtonPool& buttonPool) = 0;  // owned by the caller
};
