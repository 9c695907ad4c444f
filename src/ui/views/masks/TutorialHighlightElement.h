// The silhouette of something that can stay lit. Its white shapes become holes in the veil, and are
// never visible themselves.
#pragma once
#include "ITutorialHighlightElement.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/draw/cameras/visible.h"

// The render layer of all silhouettes. No view shows it. story/cameras/RenderLayers.h must reserve
// the same one, because anything else on this layer would also make holes in veils.
inline constexpr int tutorialHighlightsLayer = 13;

namespace TutorialHighlightUtils {
void SetHighlightLayer(Node& element);  // also for everything below it
}

// Keeps its node and everything below it on the layer of the silhouettes.
class TutorialHighlightLayerSetter : public Component, public IDrawScope {
public:
    void OnUpdate() override;
    void ApplyTo(DrawScope& scope) override;
};

class TutorialHighlightElement : public ComponentLifecycleBroadcaster,
                                 public ITutorialHighlightElement,
                                 public IDrawScope {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void ApplyTo(DrawScope& scope) override;

    const std::string& ElementID() const override { return id_; }
    void SetElementID(std::string id) override { id_ = std::move(id); }

private:
    std::string id_;
};
