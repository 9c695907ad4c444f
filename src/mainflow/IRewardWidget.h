// A counter, or anything else on the screen, to which items fly. What shows a whole package is an
// IShownReward.
#pragma once
#include <string_view>

class Node;

struct IRewardWidget {
    virtual ~IRewardWidget() = default;
    virtual Node& GetNode() = 0;
    virtual Node& CollectPosition() = 0;  // where items land
    virtual void SetAmount(int amount) = 0;
    virtual bool SupportsId(std::string_view itemId) const = 0;  // a key, or the text of an id

    // They aren't called for items that are destroyed on their way.
    virtual void VisualItemWillMoveToCollectPosition(Node& item) = 0;
    virtual void VisualItemHasMovedToPosition(Node& item) = 0;
};
