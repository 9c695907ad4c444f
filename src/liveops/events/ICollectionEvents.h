// Events in which players collect things while they play levels, for presents.
#pragma once

struct ICollectionEvents {
    virtual ~ICollectionEvents() = default;
    // On the win: what the level has brought counts. From here on its presents are owed, also when
    // the game ends before they are paid.
    virtual void Collect() = 0;
    // After the feast: grants them, and leaves notes for the screen that shows them.
    virtual void PayRewards() = 0;
};

// Stands in until there are any.
struct NoCollectionEvents final : ICollectionEvents {
    void Collect() override {}
    void PayRewards() override {}
};
