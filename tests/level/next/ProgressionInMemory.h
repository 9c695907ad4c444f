// Keeps the main progress in memory, not in the player's settings. Doesn't raise ProgressChanged.
#pragma once
#include "level/next/IMainProgressionModel.h"

class ProgressionInMemory : public IMainProgressionModelWriter {
public:
    int GetProgress() const override { return progress_; }
    void SetProgress(int level) override { progress_ = level; }

private:
    int progress_ = 0;
};
