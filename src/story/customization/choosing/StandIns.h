// Stands in until there are buttons beside what can be restyled.
#pragma once
#include "ICustomizableButtonPool.h"

struct NoCustomizableButtons final : ICustomizableButtonPool {
    Routine LoadPool() override { co_return; }
    CustomizableButton* Create(ICustomizableVisualizer&) override { return nullptr; }
    bool Destroy(CustomizableButton&) override { return false; }
};
