// For views whose button for a video simply stands on a node of theirs.
#pragma once
#include "IRewardedAdsView.h"
#include "engine/node/node.h"

inline void PutAdsWidgetOn(Node& pivot, IRewardedAdsWidget& widget) {
    Node& node = widget.Widget();
    node.SetParent(pivot);
    node.SetLayerBelow(pivot.layer);
    node.position = {};
    node.scale = {1, 1, 1};
}
