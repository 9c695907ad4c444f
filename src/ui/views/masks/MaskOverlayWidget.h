// On the veil of an overlay's view: gives it the mask of the overlay that was initialized last.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/draw/material.h"

class MaskOverlayWidget : public ComponentLifecycleBroadcaster {
public:
    void SetOverlaySource(SharedTexture texture) const;
};

// On views of the toolkit. They have the same veils.
class MaskOverlayZenthraWidget : public MaskOverlayWidget {};

class MaskOverlayWidgetController : ComponentLifecycleHandler<MaskOverlayWidget> {
public:
    MaskOverlayWidgetController() : ComponentLifecycleHandler(InitializationTiming::Creation) {}

private:
    void InitializeComponent(MaskOverlayWidget& widget) override;
};
