// One kind of booster. The same object serves every board.
#pragma once
#include <string_view>

struct IBoosterDefinition {
    virtual ~IBoosterDefinition() = default;
    virtual std::string_view Id() const = 0;
    virtual bool RequiresPosition() const = 0;  // the player taps a cell for it
};
