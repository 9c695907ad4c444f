// Adapts the drawing quality to the machine while the game loads.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/fibers/routine.h"

class MemberList;
struct IDeviceTier;
struct ISystemContentLoader;

struct QualitySettingsConfiguration {
    float RenderScaleHighTier = 1, RenderScaleNormalTier = 0.9f, RenderScaleLowTier = 0.7f;
    int MinResolutionX = 1024, MinResolutionY = 1024;  // pixels; render scales keep at least these
    void Members(MemberList& m);
};

class QualitySettings {
public:
    QualitySettings(IDeviceTier& deviceTier, ISystemContentLoader& contentLoader,
                    IConfigGetter<QualitySettingsConfiguration>& configGetter);

private:
    Routine ApplySettings();
    void ApplyRenderScale() const;

    IDeviceTier& deviceTier_;
    IConfigGetter<QualitySettingsConfiguration>& configGetter_;
};
