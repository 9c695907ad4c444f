#include "ContinueOffers.h"

#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "level/start/BoosterMapping.h"

#include <algorithm>

static constexpr LogCategory outOfMoves{"OutOfMoves"};

// Rewards are put on the current board, so they have to be pieces.
void OutOfMovesEntry::OnMembersRead() {
    std::erase_if(rewards.items, [](const GameItemAmount& reward) {
        const bool isPiece = !BoosterMapping::GetPieceIdFromItem(reward.id.item).empty();
        if (!isPiece)
            Log::Warning(outOfMoves,
                         "\"{0}\" can't be given with more moves, because it isn't a piece",
                         reward.id.item);
        return !isPiece || reward.amount < 1;
    });
}

void OutOfMovesConfig::OnMembersRead() {
    const auto isWrong = [](const OutOfMovesEntry& entry) {
        if (entry.cost >= 0 && entry.moves > 0) return false;
        Log::Error(outOfMoves,
                   "An offer must have at least 1 move and cost at least 0, not {0} moves for {1}",
                   entry.moves, entry.cost);
        return true;
    };
    std::erase_if(outOfMovesEntries, isWrong);
    if (Contains(GetNonEmptyConstStringValues<InventoryItem>(), costCurrency)) return;
    Log::Error(outOfMoves, "More moves cost coins, because there is no item \"{0}\"", costCurrency);
    costCurrency = InventoryItem::Coin;
}

OutOfMovesEntry OutOfMovesConfig::OfferAfter(int paidContinues) const {
    if (outOfMovesEntries.empty()) return {};
    const auto last = outOfMovesEntries.size() - 1;
    return outOfMovesEntries[std::min(std::size_t(std::max(paidContinues, 0)), last)];
}
