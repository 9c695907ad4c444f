#include "StageSample.h"

#include "engine/draw/cameras/camera.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "engine/node/node_tree.h"

#include <cmath>

void StageSample::Members(MemberList& m) {
    Graphic::Members(m);
    m("world", world_);
    m("withPeople", withPeople_);
}

// Puts the template into a scene of its own, on a layer that views don't use. `people` must match
// Characters in story/cameras/RenderLayers.h, otherwise the picture shows nobody.
void StageSample::OnCreated() {
    constexpr int layer = 19, people = 9;
    Node& scene = NodeTree::Current().AddScene("Stage");
    scene_ = scene;
    world_.Copy(scene);
    scene.SetLayerRecursively(layer);
    camera_ = scene.FindBelow<Camera>();
    if (!camera_) return;
    if (!withPeople_) camera_->SetRootNode(scene);
    camera_->layers = 1u << layer | (withPeople_ ? 1u << people : 0);
    camera_->order = -100;  // draws before everything that shows its picture
}

void StageSample::OnEndOfFrame() {
    const Vector2 size = Area().Size() * (screenSize.x / 1080);
    const int width = std::max(int(ceilf(size.x)), 1), height = std::max(int(ceilf(size.y)), 1);
    if (!camera_ || (picture_ && picture_->Width() == width && picture_->Height() == height))
        return;
    const int samples = drawQuality.Samples();
    picture_ =
        std::make_shared<Target>(width, height, TargetOptions{.depth = true, .samples = samples});
    camera_->target = picture_;
}

void StageSample::OnDestroyed() {
    if (scene_) scene_->Destroy();
}

void StageSample::DrawContent(DrawList& list) {
    if (picture_) list.Quad(Area(), *picture_, colour);
}
