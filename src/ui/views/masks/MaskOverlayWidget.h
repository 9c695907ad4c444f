// Put this next to a MaskedVeil. It gives the veil the mask of the MaskOverlay that was initialized
// last.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/material.h"

class MaskOverlayWidget : public ComponentLifecycleBroadcaster {
public:
    void SetOverlaySource(SharedTexture texture) const;
};

// The same for views of the toolkit.
class MaskOverlayZenthraWidget : public MaskOverlayWidget {};

class MaskOverlayWidgetController : ComponentLifecycleHandler<MaskOverlayWidget> {
public:
    MaskOverlayWidgetController() : ComponentLifecycleHandler(InitializationTiming::Creation) {}

private:
    void InitializeComponent(MaskOverlayWidget& widget) override;
};
