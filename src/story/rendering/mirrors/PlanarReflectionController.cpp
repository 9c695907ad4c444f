#include "PlanarReflectionController.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/light.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/texture.h"
#include "engine/node/node.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "story/cameras/RenderLayers.h"

#include <algorithm>

// ---------------------------------------------------------------- cameras
void PlanarReflectionCameraController::InitializeComponent(PlanarReflectionCamera& marked) {
    if (Camera* const camera = marked.Owner().Find<Camera>()) cameras_.insert(camera);
}

void PlanarReflectionCameraController::TeardownComponent(PlanarReflectionCamera& marked) {
    if (Camera* const camera = marked.Owner().Find<Camera>()) cameras_.erase(camera);
}

// ---------------------------------------------------------------- one mirror
namespace {
// The light on people comes from the camera's side. This mirrors it, so that it falls on their
// backs in the mirror. Their soft shade is left out, because it would be in the wrong place.
class MirroredLight {
public:
    MirroredLight(const Camera& camera, Vector3 normal)
        : light_(camera.Owner().FindBelow<Light>()) {
        if (!light_) return;
        originalLook_ = light_->look;
        const Matrix place = light_->Owner().WorldMatrix();
        const Vector3 way = place.Direction(originalLook_.direction);
        const Vector3 bounced = way - normal * (2 * Dot(normal, way));
        light_->look.direction = {Dot(place.x, bounced), Dot(place.y, bounced),
                                  Dot(place.z, bounced)};
        light_->look.softShade = 0;
    }
    ~MirroredLight() {
        if (light_) light_->look = originalLook_;
    }
    MirroredLight(const MirroredLight&) = delete;

private:
    Light* const light_;
    LightLook originalLook_;
};

// For mirrors that only show certain things. The destructor gives these things their own layers
// back.
class MirrorLayerOverride {
public:
    explicit MirrorLayerOverride(const std::vector<Node*>& nodes) {
        for (Node* const node : nodes)
            originalLayers_.emplace_back(node,
                                         std::exchange(node->layer, RenderLayers::OnlyInMirrors));
    }
    ~MirrorLayerOverride() {
        for (const auto& [node, layer] : originalLayers_) node->layer = layer;
    }
    MirrorLayerOverride(const MirrorLayerOverride&) = delete;
    bool Any() const { return !originalLayers_.empty(); }

private:
    std::vector<std::pair<Node*, int>> originalLayers_;
};
}  // namespace

bool PlanarReflectionRenderer::IsReflectedObjectsListUsed(
    const PlanarReflection& reflection) const {
    return !reflection.OnlyReflectedObjects().empty() &&
           (!reflection.OnlyUseReflectedObjectsOnLowEnd() ||
            deviceTier_.CurrentTier() == TierType::Low);
}

void PlanarReflectionRenderer::RenderReflection(const Target& picture, PlanarReflection& reflection,
                                                Camera& camera,
                                                const std::vector<Node*>& mirrors) const {
    const Vector3 normal = reflection.ForwardVector();
    const Vector3 onMirror = reflection.Owner().WorldPosition() - normal * 0.01f;
    const View view = camera.GetView().Mirrored(normal, onMirror);
    std::vector<Node*> without = reflection.IgnoredReflectedObjects();
    without.insert(without.end(), mirrors.begin(), mirrors.end());
    const MirrorLayerOverride only(IsReflectedObjectsListUsed(reflection)
                                       ? reflection.OnlyReflectedObjects()
                                       : std::vector<Node*>());
    const std::uint32_t mirrored = RenderLayers::Mask(RenderLayers::OnlyInMirrors);
    const std::uint32_t layers = only.Any() ? mirrored : camera.layers | mirrored;
    Camera::AboutToDraw.Raise(camera);  // updates people's light, and running reveals
    {
        const MirroredLight light(camera, normal);
        camera.DrawWithOverrides({.view = view, .layers = layers, .without = without}, picture);
    }
    Camera::Drawn.Raise(camera);
    for (IReflectionRenderer* const renderer : rendererRegistry_.Renderers())
        renderer->PostRender(deviceTier_, camera, picture);
}

// ---------------------------------------------------------------- all mirrors
PlanarReflectionController::PlanarReflectionController(
    const IPlanarReflectionCameraController& cameras,
    const PlanarReflectionRenderer& planarReflectionRenderer, IDeviceTier& deviceTier,
    ILooks& looks)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      planarReflectionCameraController_(cameras),
      planarReflectionRenderer_(planarReflectionRenderer),
      deviceTier_(deviceTier) {
    looks.Add(*this);
}

bool PlanarReflectionController::IsReflectionSupported(const PlanarReflection& reflection) const {
    if (enabledOverride_) return *enabledOverride_;
    if (graphicsFacts.usesSoftwareRendering) return false;
    return reflection.SupportLowEnd() || deviceTier_.CurrentTier() == TierType::High;
}

void PlanarReflectionController::InitializeComponent(PlanarReflection& reflection) {
    SetUp(mirrors_.emplace_back(&reflection));
}

void PlanarReflectionController::SetUp(Mirror& mirror) {
    auto* const surface = mirror.reflection->Owner().Find<Sprite>();
    if (!surface) return;
    mirror.picture = nullptr;
    if (!IsReflectionSupported(*mirror.reflection)) {
        static const auto noReflections =
            std::make_shared<Material>(PlanarReflection::noReflections);
        surface->material = noReflections;
    } else {
        mirror.size = mirror.reflection->GetRenderTextureSize(deviceTier_.CurrentTier());
        mirror.picture =
            std::make_shared<Target>(mirror.size, mirror.size, TargetOptions{.depth = true});
        surface->material = std::make_shared<Material>(PlanarReflection::mirror);
        surface->material->Set("reflection", mirror.picture);
    }
    const bool any =
        std::ranges::any_of(mirrors_, [](const Mirror& one) { return bool(one.picture); });
    frameStarts_ = any ? Camera::FrameStarts.Connect([this] { RenderAllCameras(); }) : Connection();
}

// Places stay loaded while they're hidden, so this frees the textures of their mirrors.
void PlanarReflectionController::TeardownComponent(PlanarReflection& reflection) {
    if (auto* const surface = reflection.Owner().Find<Sprite>(); surface && surface->material)
        surface->material->Remove("reflection");
    std::erase_if(mirrors_, [&](const Mirror& one) { return one.reflection == &reflection; });
    if (std::ranges::none_of(mirrors_, [](const Mirror& one) { return bool(one.picture); }))
        frameStarts_ = {};
}

void PlanarReflectionController::RenderAllCameras() {
    lastRenderFrame_ = frameClock.frame;
    for (Camera* const camera : std::set(planarReflectionCameraController_.Cameras()))
        if (camera->Running()) RenderCameraReflections(*camera);
}

void PlanarReflectionController::RenderCameraReflections(Camera& camera) {
    std::vector<Node*> surfaces;
    for (const Mirror& mirror : mirrors_) surfaces.push_back(&mirror.reflection->Owner());
    for (Mirror& mirror : mirrors_) {
        if (!mirror.picture || !IsRendererVisible(*mirror.reflection, camera)) continue;
        planarReflectionRenderer_.RenderReflection(*mirror.picture, *mirror.reflection, camera,
                                                   surfaces);
        ++mirror.timesDrawn;
        const auto look = camera.GetView();
        const auto& rows = look.FromWorld().rows;
        Material& material = mirror.reflection->Owner().Find<Sprite>()->OwnMaterial();
        const auto set = [&](const char* name, const float(&row)[4]) {
            material.Set(name, ShaderValue(row[0], row[1], row[2], row[3]));
        };
        set("screenAcross", rows[0]);
        set("screenUp", rows[1]);
        set("screenAway", rows[3]);
    }
}

// False if the camera doesn't draw the mirror or is behind it, or if all corners are off the same
// side of the screen.
bool PlanarReflectionController::IsRendererVisible(const PlanarReflection& reflection,
                                                   const Camera& camera) {
    const Node& node = reflection.Owner();
    const auto* const sprite = node.Find<Sprite>();
    const Matrix place = node.WorldMatrix();
    if (!sprite || !(camera.layers >> node.layer & 1) ||
        Dot(place.origin - camera.Owner().WorldPosition(), place.z) <= 0)
        return false;
    const Vector2 half = sprite->size / 2;
    int beyond[4] = {};
    for (const Vector2 corner : {half, Vector2{half.x, -half.y}, -half, Vector2{-half.x, half.y}}) {
        const Vector3 p = camera.WorldToViewport(place(Vector3(corner)));
        beyond[0] += p.x < 0 || p.z <= 0;
        beyond[1] += p.x > 1;
        beyond[2] += p.y < 0;
        beyond[3] += p.y > 1;
    }
    return std::ranges::none_of(beyond, [](int corners) { return corners == 4; });
}

// ---------------------------------------------------------------- by command
void PlanarReflectionController::Switch(bool on) {
    enabledOverride_ = on;
    for (Mirror& mirror : mirrors_) SetUp(mirror);
}

std::vector<std::string> PlanarReflectionController::Describe() const {
    std::vector<std::string> lines;
    for (const Mirror& mirror : mirrors_)
        lines.push_back(Format("mirror {0} {1} {2}", mirror.reflection->Owner().Path(),
                               mirror.picture ? std::to_string(mirror.size) : "off",
                               mirror.timesDrawn));
    return lines;
}
