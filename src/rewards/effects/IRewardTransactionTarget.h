// Something on screen that counts an item: rewards fly to it, and its number goes up.
#pragma once

class Node;
struct GameItemId;

struct IRewardTransactionTarget {
    virtual ~IRewardTransactionTarget() = default;
    virtual GameItemId GetGameItemId() const = 0;  // empty: takes items without their own target
    virtual Node& RectTransform() = 0;             // where icons fly to
    virtual void SetAmount(int amount) = 0;
};

// Targets also implement this if they must show nothing but the reward's amounts between the start
// and the end of a flight.
struct IRewardTransactionTargetLifetime {
    virtual ~IRewardTransactionTargetLifetime() = default;
    virtual void Started(int startAmount, int endAmount) = 0;
    virtual void Ended() = 0;
};
