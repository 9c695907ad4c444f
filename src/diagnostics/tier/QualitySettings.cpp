/*
 * Sets the drawing quality from the machine's tier, in a routine that the content loader is given
 * at construction. The tier first selects a quality level and then a render scale, which is raised
 * where the picture would become too small.
 */
#include "QualitySettings.h"

#include "IDeviceTier.h"
#include "cloud/content/ISystemContentLoader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/quality.h"

void QualitySettingsConfiguration::Members(MemberList& m) {
    m("RenderScaleHighTier", RenderScaleHighTier, "Render scale on high tier");
    m("RenderScaleNormalTier", RenderScaleNormalTier, "Render scale on normal tier");
    m("RenderScaleLowTier", RenderScaleLowTier, "Render scale on low tier");
    m("MinResolutionX", MinResolutionX, "The render scale doesn't push the width below this");
    m("MinResolutionY", MinResolutionY, "The render scale doesn't push the height below this");
}

QualitySettings::QualitySettings(IDeviceTier& deviceTier, ISystemContentLoader& contentLoader,
                                 IConfigGetter<QualitySettingsConfiguration>& configGetter)
    : deviceTier_(deviceTier), configGetter_(configGetter) {
    // The routine uses this object's members, so the object must live until the routine has
    // finished.
    contentLoader.RegisterInitializer("QualitySettings", ApplySettings());
}

Routine QualitySettings::ApplySettings() {
    // Puts off the rest, so the tier isn't asked for during construction. The first request makes
    // DeviceTier decide and raise its event.
    co_yield NextStep;
    const TierType tier = deviceTier_.CurrentTier();
    // Level 0 goes with the high tier and 2 with the low one. None, which NoTier reports by
    // default, gets the middle level.
    drawQuality.SetLevel(tier == TierType::Low ? 2 : tier == TierType::High ? 0 : 1);
    ApplyRenderScale();
}

void QualitySettings::ApplyRenderScale() const {
    const TierType tier = deviceTier_.CurrentTier();
    // Without a tier or a screen size the render scale stays as it was. This also keeps the
    // division below from dividing by zero.
    if (tier == TierType::None || screenSize.x <= 0 || screenSize.y <= 0) return;
    const auto config = configGetter_.Get();
    float scale = tier == TierType::Low      ? config->RenderScaleLowTier
                  : tier == TierType::Normal ? config->RenderScaleNormalTier
                                             : config->RenderScaleHighTier;
    // Raises the scale just enough to reach the minimum, but not above 1, so a screen smaller than
    // the minimum is drawn at its full size. On the low tier, a width of 1280 would shrink to 896
    // at 0.7, so the scale becomes 1024 / 1280 = 0.8.
    const auto keepAtLeast = [&](float size, int least) {
        if (size * scale < float(least)) scale = std::clamp(float(least) / size, 0.2f, 1.0f);
    };
    keepAtLeast(screenSize.x, config->MinResolutionX);
    // Starts from the scale the width has left. In that example a height of 1600 gives 1280 at
    // 0.8, which is enough, so 0.8 stays.
    keepAtLeast(screenSize.y, config->MinResolutionY);
    drawQuality.renderScale = scale;
}
