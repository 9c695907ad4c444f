// The archive that has a feature's art at the moment. The theme changes with the calendar, so ask
// each time.
#pragma once
#include "cloud/content/AssetIdentifier.h"

struct IAssetIdentifierProvider {
    virtual ~IAssetIdentifierProvider() = default;
    virtual bool CanProvide() const = 0;
    virtual AssetIdentifier Get() const = 0;  // throws if CanProvide is false
};
