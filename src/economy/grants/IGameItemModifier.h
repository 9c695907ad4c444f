// Changes items on their way to the consumer. Each modifier sees the result of the previous ones.
#pragma once

struct GameItemAmount;
struct GameItemId;

struct IGameItemModifier {
    virtual ~IGameItemModifier() = default;
    virtual bool CanModify(const GameItemId& gameItemId) const = 0;
    virtual GameItemAmount Modify(const GameItemAmount& gameItemAmount) const = 0;
};

struct IGameItemModifiersRegistry {
    virtual ~IGameItemModifiersRegistry() = default;
    virtual void Register(const IGameItemModifier& modifier) = 0;  // a second time does nothing
};
