// For views that put the button for a video on one of their own nodes.
#pragma once
#include "IRewardedAdsView.h"
#include "engine/node/node.h"

inline void AttachAdsWidget(Node& pivot, IRewardedAdsWidget& widget) {
    Node& node = widget.Widget();
    node.SetParent(pivot);
    node.SetLayerRecursively(pivot.layer);
    node.position = {};
    node.scale = {1, 1, 1};
}
