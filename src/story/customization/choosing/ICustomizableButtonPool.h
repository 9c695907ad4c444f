// Gives out the buttons that stand beside what can be restyled in a place.
#pragma once
#include "foundation/fibers/routine.h"

class CustomizableButton;
struct ICustomizableVisualizer;

struct ICustomizableButtonPool {
    virtual ~ICustomizableButtonPool() = default;
    virtual Routine LoadPool() = 0;
    virtual CustomizableButton* Create(ICustomizableVisualizer& customizableVisualizer) = 0;
    virtual bool Destroy(CustomizableButton& button) = 0;  // false: it isn't one of its own
};

// Also stands for all that have registered.
struct ICustomizableButtonPoolRegistry : ICustomizableButtonPool {
    virtual void Register(ICustomizableButtonPool& buttonPool) = 0;  // the caller keeps it
};
