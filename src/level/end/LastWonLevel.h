// Remembers what the last win has paid and shown, for a console command.
#pragma once
#include "LevelCompletedRewardData.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

class Commands;
struct IInventoryService;
struct ILevelCompletedSequence;
struct ILevelSessionEvents;

class LastWonLevel {
public:
    LastWonLevel(Commands& commands, IInventoryService& inventory, ILevelSessionEvents& events);

    void StoreSequences(const std::vector<std::unique_ptr<ILevelCompletedSequence>>& sequences);
    void StoreRows(const std::vector<LevelCompletedRewardData>& rows) { rows_ = rows; }

private:
    void AddPaidItem(const std::string& item, int amount);
    void ClearOldLevel();
    void Print() const;

    Commands& commands_;
    // An attempt has started, so the next reward is for another level.
    bool hasNextLevelStarted_ = false;
    bool wasWon_ = false;
    std::vector<std::pair<std::string, int>> paidItems_;
    std::vector<LevelCompletedRewardData> rows_;
    std::vector<std::string> sequences_;
    const Connection attemptStarted_, finalResult_, inventoryChanged_;
};
