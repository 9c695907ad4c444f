/*
 * Gathers what a win has paid by listening to inventory changes, takes in the rows and sequence
 * names that other code hands over, and prints all of it with the command Levels.Rewards. The
 * start of an attempt merely sets a flag. The old data goes when the next win is reported or pays
 * its first item, so it can still be printed during the next level or after a defeat.
 */
#include "LastWonLevel.h"

#include "ILevelCompletedSequence.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

#include <algorithm>

// True for the reasons with which LevelPayment, LevelRewardsGiver and CollectionEventRewards grant
// rewards for a win. Levels.Rewards doesn't list an item as paid if it's granted for another
// reason. The life that the player gets back isn't a reward.
static bool IsWinReward(const ItemChangeInfo& change) {
    constexpr std::string_view reasons[] = {"levelCompleted", "aftermath",
                                            "levelCompletedMultiplier", "LevelCompletedRewards",
                                            "collectionEvent"};
    const auto& reason = change.productOrCause;
    // Has to come first, because this reason is also in the list. A life granted for one of the
    // other reasons still counts.
    if (change.item == InventoryItem::Life && reason == reasons[0]) return false;
    return reason && std::ranges::find(reasons, *reason) != std::end(reasons);
}

LastWonLevel::LastWonLevel(Commands& commands, IInventoryService& inventory,
                           ILevelSessionEvents& events)
    : commands_(commands),
      attemptStarted_(events.AttemptStarted.Connect(
          [this](const ILevelSessionData&) { hasNextLevelStarted_ = true; })),
      finalResult_(events.FinalResult.Connect([this](const ILevelSessionData& session) {
          if (session.CompletedLevel()) ClearOldLevel();
      })),
      inventoryChanged_(inventory.InventoryChanged.Connect([this](const ItemChangeInfo& change) {
          if (IsWinReward(change)) AddPaidItem(change.item, change.changeByAmount);
      })) {
    commands.Add("Levels.Rewards",
                 "Prints what the last won level has paid, and what was shown after it",
                 [this] { Print(); });
}

void LastWonLevel::ClearOldLevel() {
    wasWon_ = true;
    // Payments may come before or after the final result. Whichever is first resets the flag and
    // clears, and later calls keep what is there: if 50 coins come before the result, the result
    // doesn't delete them.
    if (!std::exchange(hasNextLevelStarted_, false)) return;
    paidItems_.clear();
    rows_.clear();
    sequences_.clear();
}

void LastWonLevel::AddPaidItem(const std::string& item, int amount) {
    ClearOldLevel();
    // Adds up by item: 20 and then 30 of the same item become one entry with 50, at the place of
    // the first.
    const auto found = std::ranges::find(paidItems_, item, &std::pair<std::string, int>::first);
    if (found == paidItems_.end())
        paidItems_.emplace_back(item, amount);
    else
        found->second += amount;
}

void LastWonLevel::StoreSequences(
    const std::vector<std::unique_ptr<ILevelCompletedSequence>>& sequences) {
    sequences_.clear();
    for (const auto& sequence : sequences) {
        // Through this reference, typeid gives the class of the sequence itself, not the
        // interface.
        const ILevelCompletedSequence& its = *sequence;
        sequences_.push_back(SimpleNameOf(typeid(its)));
    }
}

void LastWonLevel::Print() const {
    if (!wasWon_) return commands_.Fail("No level has been won since the start");
    for (const auto& [item, amount] : paidItems_) PrintLine(Format("paid {0} {1}", item, amount));
    // A row with 40 added, multiplier 2 and start amount 20 ends in "from 20". With a multiplier
    // of 1 or less, the start amount is left out.
    for (const LevelCompletedRewardData& row : rows_)
        PrintLine(Format("row {0} {1}", row.item, row.addedAmount) +
                  (row.multiplier > 1 ? Format(" from {0}", row.startAmount) : ""));
    std::string sequences = "sequences";
    for (const std::string& name : sequences_) sequences += " " + name;
    PrintLine(sequences);
}
