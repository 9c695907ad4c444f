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

    void NoteSequences(const std::vector<std::unique_ptr<ILevelCompletedSequence>>& sequences);
    void NoteRows(const std::vector<LevelCompletedRewardData>& rows) { rows_ = rows; }

private:
    void NotePaid(const std::string& item, int amount);
    void Forget();
    void Print() const;

    Commands& commands_;
    bool isNext_ = false;  // an attempt has started, so the next reward is that of another level
    bool wasWon_ = false;
    std::vector<std::pair<std::string, int>> paid_;
    std::vector<LevelCompletedRewardData> rows_;
    std::vector<std::string> sequences_;
    const Connection attemptStarted_, finalResult_, inventoryChanged_;
};
