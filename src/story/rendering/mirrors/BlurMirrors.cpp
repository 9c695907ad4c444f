#include "BlurMirrors.h"

#include "engine/draw/blur.h"
#include "engine/draw/texture.h"

void BlurRenderer::PostRender(IDeviceTier&, Camera&, const Target& picture) {
    if (!Enabled) return;
    const TemporaryTarget aside = TakeTarget(picture.Width(), picture.Height());
    BlurPicture(picture, *aside, picture, 4);
}
