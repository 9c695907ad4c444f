// Shows one package: closed at first, with its items behind it.
#pragma once

class Node;
struct VisualReward;

struct IShownReward {
    virtual ~IShownReward() = default;
    virtual Node& Root() = 0;
    virtual Node& ItemAnchor() = 0;
    virtual void AnchorWidget(Node& anchor) = 0;
    virtual void SetupVisualRewards(const VisualReward& visualRewards) = 0;
    virtual void HideRewardPackage() = 0;
};
