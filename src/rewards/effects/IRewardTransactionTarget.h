// Something on the screen that counts an item: rewards fly to it, and its number runs up.
#pragma once

class Node;
struct GameItemId;

struct IRewardTransactionTarget {
    virtual ~IRewardTransactionTarget() = default;
    virtual GameItemId GetGameItemId() const = 0;  // an empty one takes what nobody else counts
    virtual Node& RectTransform() = 0;             // where icons fly to
    virtual void SetAmount(int amount) = 0;
};

// For those that show nothing else between the start and the end of a flight. A component beside
// the target, or the same one.
struct IRewardTransactionTargetLifetime {
    virtual ~IRewardTransactionTargetLifetime() = default;
    virtual void Started(int startAmount, int endAmount) = 0;
    virtual void Ended() = 0;
};
