// The price of more moves when the player has run out of them. Each time the player buys moves for
// coins in the same attempt, the next entry applies.
#pragma once
#include "economy/grants/GameItemId.h"

struct OutOfMovesEntry {
    int cost = 900, moves = 5;
    GameItemsPackage rewards;  // power pieces that come with the moves

    void Members(MemberList& m) {
        m("Cost", cost);
        m("Moves", moves);
        m("Rewards", rewards);
    }
    void OnMembersRead();  // removes rewards that can't be put on a board
};

struct OutOfMovesConfig {
    std::vector<OutOfMovesEntry> outOfMovesEntries;
    std::string costCurrency = "Coin";

    void Members(MemberList& m) {
        m("OutOfMovesEntries", outOfMovesEntries);
        m("CostCurrency", costCurrency);
    }
    // Removes entries without moves or with a negative cost. If the currency doesn't exist, players
    // pay with coins; otherwise, nobody could ever pay.
    void OnMembersRead();

    // Returns the offer after this many purchases for coins. The last entry is used again and
    // again.
    OutOfMovesEntry OfferAfter(int paidContinues) const;
};

struct IContinueCostProvider {
    virtual ~IContinueCostProvider() = default;
    virtual const std::string& CostCurrency() const = 0;
    virtual int Cost() const = 0;
    virtual const GameItemsPackage& Rewards() const = 0;
    virtual int NumberOfMovesToAdd() const = 0;
};

class ContinueCostProvider : public IContinueCostProvider {
public:
    ContinueCostProvider(std::string costCurrency, OutOfMovesEntry entry)
        : costCurrency_(std::move(costCurrency)), entry_(std::move(entry)) {}
    const std::string& CostCurrency() const override { return costCurrency_; }
    int Cost() const override { return entry_.cost; }
    const GameItemsPackage& Rewards() const override { return entry_.rewards; }
    int NumberOfMovesToAdd() const override { return entry_.moves; }

private:
    const std::string costCurrency_;
    const OutOfMovesEntry entry_;
};
