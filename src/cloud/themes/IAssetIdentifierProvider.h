// Which archive a feature's art is in right now. Its theme changes with the calendar, so ask each
// time.
#pragma once
#include "cloud/content/AssetIdentifier.h"

struct IAssetIdentifierProvider {
    virtual ~IAssetIdentifierProvider() = default;
    virtual bool CanProvide() const = 0;
    virtual AssetIdentifier Get() const = 0;  // an error when it can't provide
};
