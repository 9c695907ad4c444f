/*
 * Draws the soft shade on people into a picture before a camera draws, and gives it to the
 * shaders. AddRenderPasses chooses the cameras, and Execute draws people in grey, covers them with
 * white where something blocks them, and blurs the result. Configure works out the sizes for each
 * draw, so overrides from the console apply at once. The pass keeps its two pictures from draw to
 * draw.
 */
#include "CharacterShadowsRenderFeature.h"

#include "CharacterLight.h"
#include "CharacterPlacementShadowDistanceCalculator.h"
#include "engine/draw/blur.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/light.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/log/log.h"

#include <algorithm>

namespace {
constexpr LogCategory passLog{"Shadows"};

// Grey by how much light reaches a point: darker if it faces away from the light or is in a fold.
const char* const shadowVertexCode = R"(
uniform vec3 lightWay;
uniform vec2 shadowBias;
void ShadePoint() {
    vec3 n = normalize(normal);
    float lit = smoothstep(-.35 + shadowBias.x, .45 + shadowBias.x, dot(n, -lightWay) + shadowBias.y);
    tint = vec4(vec3(lit * mix(.55, 1., colour.g)), 1);
}
)";

// Made at the first call, so the shader is added once. Without bias, a surface at right angles to
// the light is about 0.41 lit, and a green vertex colour of 0 multiplies this by 0.55.
const Material& ShadowOnlyMaterial() {
    static const Material material = [] {
        AddShader("UnlitShadowOnly", "vec4 Shade(vec4 c) { return tint; }", ShaderKind::Closed,
                  shadowVertexCode);
        Material made("UnlitShadowOnly");
        LightLook().WriteTo(made);
        return made;
    }();
    return material;
}

// White is also the background of the mask, so whatever is drawn with this counts as unshaded.
const Material& NonShadowMaskMaterial() {
    static const Material material = [] {
        AddShader("NonShadowPassMask", "vec4 Shade(vec4 c) { return vec4(1); }",
                  ShaderKind::Closed);
        return Material("NonShadowPassMask");
    }();
    return material;
}

// Makes a new target only if there is none or its size has changed. Targets are square, so the
// width is enough to compare. The options aren't compared, so each pointer needs the same ones in
// each call.
void Fit(std::shared_ptr<Target>& target, int side, TargetOptions options) {
    if (!target || target->Width() != side) target = std::make_shared<Target>(side, side, options);
}
}  // namespace

// Picks the override or the normal setting for each value. The lower limits keep pictures at least
// 1 wide and prevent a division by zero: a size of 1024 with a scale of 4 is blurred at 256, and
// with a scale of 4096 at 1 instead of 0.
CharacterShadowsRenderPass::Sizes CharacterShadowsRenderPass::Configure() const {
    const PassSettings& s = passSettings;
    const int size = DebugOverrideSize >= 1 ? DebugOverrideSize : s.shadowMapSize;
    const int mask = DebugOverrideScreenSpaceShadowMaskSize >= 0
                         ? DebugOverrideScreenSpaceShadowMaskSize
                         : s.screenSpaceShadowMapSize;
    const int downScale =
        DebugOverrideBlurDownScale >= 1 ? DebugOverrideBlurDownScale : std::max(s.blurDownSize, 1);
    return {size,
            std::max(mask, 1),
            downScale,
            std::max(size / downScale, 1),
            DebugOverrideBlurPasses >= 0 ? DebugOverrideBlurPasses : s.blurPasses,
            DebugOverrideBlurOffset > 0 ? DebugOverrideBlurOffset : s.blurOffset};
}

void CharacterShadowsRenderPass::Log(const Sizes& sizes) const {
    // The flag is static, so a const method can clear it.
    DebugLogInfoRequested = false;
    const std::string info =
        Format("CharacterShadowSettings Size:{0} Passes:{1} Offset{2} DownScale{3} ", sizes.map,
               sizes.blurPasses, sizes.offset, sizes.downScale);
    Log::Info(passLog, "{0}", info);
    PrintLine(info);
}

void CharacterShadowsRenderPass::Execute(Camera& camera) {
    const Sizes sizes = Configure();
    if (DebugLogInfoRequested) Log(sizes);
    // Only the mask needs depth, because people and blockers are drawn into it. The map just
    // receives the blurred picture.
    Fit(screenSpaceShadowMask_, sizes.mask, {.depth = true});
    Fit(screenSpaceShadowMap_, sizes.map, {});
    camera.DrawWithOverrides({.view = camera.GetView(),
                              .layers = passSettings.LayerMask,
                              .solidMaterial = &ShadowOnlyMaterial(),
                              .background = {1, 1, 1, 1}},
                             *screenSpaceShadowMask_);
    // Drawn second and without clearing, so that the depth of people remains and blockers whiten
    // only what is behind them.
    if (passSettings.LayerMaskBlockers)
        camera.DrawWithOverrides({.view = camera.GetView(),
                                  .layers = passSettings.LayerMaskBlockers,
                                  .solidMaterial = &NonShadowMaskMaterial(),
                                  .clear = Clear::Nothing},
                                 *screenSpaceShadowMask_);
    const TemporaryTarget blur = TakeTarget(sizes.blur, sizes.blur);
    BlurPicture(*screenSpaceShadowMask_, *blur, *screenSpaceShadowMap_, sizes.offset);
    // The first blur has already filled the map, so 2 passes make 3 blurs. Reading and writing the
    // same map works because each blur goes through the temporary target.
    for (int round = 0; round < sizes.blurPasses; ++round)
        BlurPicture(*screenSpaceShadowMap_, *blur, *screenSpaceShadowMap_, sizes.offset);
    // The next camera draws over the same picture, so it has to be made just before each camera
    // uses it.
    globalShaderValues.Set("softShadePicture", screenSpaceShadowMap_);
}

// ---------------------------------------------------------------- for which cameras
CharacterShadowsRenderFeature::CharacterShadowsRenderFeature(ILooks& looks)
    : aboutToDraw_(
          Camera::AboutToDraw.Connect([this](Camera& camera) { AddRenderPasses(camera); })) {
    looks.Add(*this);
}

void CharacterShadowsRenderFeature::AddRenderPasses(Camera& camera) {
    // A camera without a character light below it gets no shade picture, and its settings stay
    // untouched.
    auto* const rig = camera.Owner().FindBelow<CharacterLight>();
    auto* const light = rig ? rig->Owner().Find<Light>() : nullptr;
    if (!light) return;
    const bool runs = CharacterShadows::isOn && (camera.layers & pass_.passSettings.LayerMask);
    // Set even if the pass doesn't run, or the light would go on using the last picture.
    light->look.softShade = runs ? 0.55f : 0;
    if (!runs) return;
    pass_.Execute(camera);
    ++timesDrawn_;
}

void CharacterShadowsRenderFeature::Switch(bool on) { CharacterShadows::isOn = on; }

std::vector<std::string> CharacterShadowsRenderFeature::Describe() const {
    // Shows "off" until a picture has been drawn, and then the size and the count, such as "people
    // 1024 3".
    return {Format("people {0} {1}", timesDrawn_ ? std::to_string(pass_.Configure().map) : "off",
                   timesDrawn_)};
}
