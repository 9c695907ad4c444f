/*
 * Hands the current mask to the veil on the same node when the widget is initialized. Without an
 * overlay or a veil, nothing happens.
 */
#include "MaskOverlayWidget.h"

#include "MaskOverlay.h"
#include "MaskedVeil.h"
#include "engine/node/node.h"

void MaskOverlayWidget::SetOverlaySource(SharedTexture texture) const {
    if (auto* const veil = Owner().Find<MaskedVeil>()) veil->mask = std::move(texture);
}

void MaskOverlayWidgetController::InitializeComponent(MaskOverlayWidget& widget) {
    if (MaskOverlay::Instance) widget.SetOverlaySource(MaskOverlay::Instance->GetRenderTexture());
}
