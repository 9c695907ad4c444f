// The silhouette of something that can be lit: its white shapes are holes in the veil, and are
// never seen themselves.
#pragma once
#include "ITutorialHighlightElement.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/draw/cameras/visible.h"

// The render layer of all silhouettes. No view shows it.
inline constexpr int tutorialHighlightsLayer = 13;

namespace TutorialHighlightUtils {
void SetHighlightLayer(Node& element);  // with all below it
}

// Keeps its node on that layer, with all that comes below it.
class TutorialHighlightLayerSetter : public Component, public IDrawScope {
public:
    void OnUpdate() override;
    void Hand(DrawScope& scope) override;
};

class TutorialHighlightElement : public ComponentLifecycleBroadcaster,
                                 public ITutorialHighlightElement,
                                 public IDrawScope {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void Hand(DrawScope& scope) override;

    const std::string& ElementID() const override { return id_; }
    void SetElementID(std::string id) override { id_ = std::move(id); }

private:
    std::string id_;
};
