#include "ContinueOffers.h"

#include "foundation/log/log.h"

#include <algorithm>

void OutOfMovesConfig::OnMembersRead() {
    const auto isWrong = [](const OutOfMovesEntry& entry) {
        if (entry.cost >= 0 && entry.moves > 0) return false;
        Log::Error(LogCategory{"OutOfMoves"}, "{0} moves for {1} can't be offered", entry.moves,
                   entry.cost);
        return true;
    };
    std::erase_if(outOfMovesEntries, isWrong);
}

OutOfMovesEntry OutOfMovesConfig::OfferAfter(int paidContinues) const {
    if (outOfMovesEntries.empty()) return {};
    const auto last = outOfMovesEntries.size() - 1;
    return outOfMovesEntries[std::min(std::size_t(std::max(paidContinues, 0)), last)];
}
