// A counter, or anything else on the screen, that items fly to. For widgets that show a whole
// package, see IShownReward.
#pragma once
#include <string_view>

class Node;

struct IRewardWidget {
    virtual ~IRewardWidget() = default;
    virtual Node& GetNode() = 0;
    virtual Node& CollectPosition() = 0;  // where items land
    virtual void SetAmount(int amount) = 0;
    virtual bool SupportsId(std::string_view itemId) const = 0;  // an item's key, or its whole id

    // VisualItemHasMovedToPosition isn't called for items that are destroyed on their way.
    virtual void VisualItemWillMoveToCollectPosition(Node& item) = 0;
    virtual void VisualItemHasMovedToPosition(Node& item) = 0;
};
