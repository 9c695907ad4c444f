// Stands in until progress is kept from one run to the next.
#pragma once
#include "IMainProgressionModel.h"

class ProgressionInMemory : public IMainProgressionModelWriter {
public:
    int GetProgress() const override { return progress_; }
    void SetProgress(int level) override { progress_ = level; }

private:
    int progress_ = 0;
};
