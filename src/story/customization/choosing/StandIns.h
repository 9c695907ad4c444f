// What choosing needs of rooms that aren't there yet. Each gives way to the first system that
// offers the same.
#pragma once
#include "ICustomizableButtonPool.h"

struct NoCustomizableButtons final : ICustomizableButtonPool {
    Routine LoadPool() override { co_return; }
    CustomizableButton* Create(ICustomizableVisualizer&) override { return nullptr; }
    bool Destroy(CustomizableButton&) override { return false; }
};
