// Changes what is granted, on its way to whoever takes it. Each one sees what those before it did.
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
    virtual void Register(const IGameItemModifier& modifier) = 0;  // once each
};
