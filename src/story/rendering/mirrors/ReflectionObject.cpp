#include "ReflectionObject.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/material.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "foundation/text/format.h"
#include "story/cameras/ICameraEventsRegistry.h"

#include <algorithm>

void SeenInMirrors::OnCreated() { Owner().SetLayerRecursively(RenderLayers::OnlyInMirrors); }

void ReflectionObject::OnCreated() {
    SetLayer(RenderLayers::ReflectionObjects);
    ComponentLifecycleBroadcaster::OnCreated();
}

void ReflectionObject::SetLayer(int layer) {
    layerMask = layer;
    Owner().SetLayerRecursively(layer);
}

void ReflectionObject::CameraEventsOnCameraAppliedLayerMask(const Camera& camera) {
    if (camera.layers >> Owner().layer & 1) Owner().SetLayerRecursively(layerMask);
}

void ReflectionObjectController::InitializeComponent(ReflectionObject& reflectionObject) {
    ++numReflectionObjects_;
    reflectionObject.SetLayer(RenderLayers::ReflectionObjects);
    reflectionObject.appliedLayerMask_ = cameraEventsRegistry_.CameraAppliedLayerMask.Connect(
        [&reflectionObject](int, const Camera& camera) {
            reflectionObject.CameraEventsOnCameraAppliedLayerMask(camera);
        });
    ReflectionObjectsRenderPass::RuntimeToggle = true;
}

void ReflectionObjectController::TeardownComponent(ReflectionObject& reflectionObject) {
    numReflectionObjects_ = std::max(numReflectionObjects_ - 1, 0);
    reflectionObject.appliedLayerMask_ = {};
    ReflectionObjectsRenderPass::RuntimeToggle = numReflectionObjects_ > 0;
}

// Restores the first camera's value after each camera, because the window is only drawn at the end
// of the frame.
ReflectionObjectsRenderPass::ReflectionObjectsRenderPass(ILooks& looks)
    : aboutToDraw_(
          Camera::AboutToDraw.Connect([this](Camera& camera) { AddRenderPasses(camera); })),
      drawn_(Camera::Drawn.Connect(
          [this](Camera&) { globalShaderValues.Set("hasReflectionObjects", shine_); })) {
    looks.Add(*this);
}

// The second camera of the story shows the same room as the first one, and uses its picture.
void ReflectionObjectsRenderPass::AddRenderPasses(Camera& camera) {
    const auto* const marked = camera.Owner().Find<ReflectionObjectsCamera>();
    if (!marked) {
        constexpr auto first = RenderLayers::Mask(RenderLayers::Default),
                       second = RenderLayers::Mask(RenderLayers::SecondaryLocation);
        const bool isSecond = (camera.layers & (first | second)) == second;
        return globalShaderValues.Set("hasReflectionObjects", isSecond ? shine_ : 0);
    }
    const bool runs = marked->ReflectionObjectsEnabled && RuntimeToggle &&
                      enabledOverride_.value_or(!graphicsFacts.usesSoftwareRendering);
    shine_ = !runs ? 0.f : DebugLuminance ? 2.f : 1.f;
    globalShaderValues.Set("hasReflectionObjects", shine_);
    if (!runs) return;
    if (!screenSpaceReflectionMap_)
        screenSpaceReflectionMap_ = std::make_shared<Target>(reflectionMapSize, reflectionMapSize);
    ++timesDrawn_;
    camera.DrawWithOverrides(
        {.view = camera.GetView(), .layers = RenderLayers::Mask(RenderLayers::ReflectionObjects)},
        *screenSpaceReflectionMap_);
    globalShaderValues.Set("reflectionObjects", screenSpaceReflectionMap_);
}

std::vector<std::string> ReflectionObjectsRenderPass::Describe() const {
    return {Format("shine {0} {1}", timesDrawn_ ? std::to_string(reflectionMapSize) : "off",
                   timesDrawn_)};
}
