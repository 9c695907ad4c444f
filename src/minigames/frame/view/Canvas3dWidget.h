// Shows 3D objects on a canvas, in the TextureImage on the same node. The objects must be below
// that node. They're moved to a layer that views don't draw.
//
//   Chest: { TextureImage: {}, Canvas3dWidget: { objectsToRender: ["Things"] },
//            children: { Things: { world: true, children: { … } } } }
#pragma once
#include "engine/node/node.h"

class Camera;
class Target;
class TextureImage;

class Canvas3dWidget final : public Component {
public:
    Canvas3dWidget();
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void OnDestroyed() override { CleanUp(); }

private:
    void SetUp();
    void CleanUp();
    void AssignLayers();

    std::vector<Ref<Node>> objectsToRender_;
    int renderTextureSize_ = 512, renderLayer_;
    std::shared_ptr<Target> renderTexture_;
    Ref<Camera> renderCamera_;
    Ref<TextureImage> rawImage_;
};
