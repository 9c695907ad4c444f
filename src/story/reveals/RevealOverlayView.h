// Shows the old place over the new one. A mask decides where it's still visible.
#pragma once
#include "RevealOverlayAnimation.h"
#include "engine/canvas/shader_image.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/GenericView.h"

struct ISecondaryLocationCamera;

class RevealOverlayView final : public GenericView {
public:
    static void AddShaders();

    void Members(MemberList& m) override { m("image", image_); }
    void OnCreated() override;
    bool AwaitsAnswer() const override { return false; }

    // Keeps up with the camera, which gets a new texture if the window changes its size.
    void ShowViewOf(const ISecondaryLocationCamera& camera);
    void SetOverlayTexture(const SharedTexture& texture);

    Routine AnimateOn(RevealOverlayAnimation animation, float duration);
    Routine AnimateOff(RevealOverlayAnimation animation, float duration, RevealEdge edge);
    void SetupAnimationElements(RevealOverlayAnimation animation);
    const SharedTexture& DissolveTexture();  // created once

private:
    // The limits of _Blend. The shader in AddShaders is written for exactly these.
    static constexpr float fullyVisible = -0.5f, fullyHidden = 1;
    Routine Animate(RevealOverlayAnimation animation, float duration, RevealEdge edge, float from,
                    float to);

    Ref<ShaderImage> image_;
    SharedMaterial material_;
    SharedTexture dissolveTexture_;
    Connection frameStarts_;
};
