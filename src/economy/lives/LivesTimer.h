#pragma once
#include "ILivesManager.h"
#include "ILivesTimer.h"

class LivesTimer : public ILivesTimer {
public:
    explicit LivesTimer(const ILivesManager& lives) : lives_(lives) {}
    bool HasInfiniteLives() const override { return lives_.HasUnlimitedLives(); }
    int TimeLeftForInfiniteLives() const override { return lives_.GetTimeLeftForInfiniteLives(); }
    int RegenerationTimeLeft() const override { return lives_.GetRegenerationTimeLeft(); }

private:
    const ILivesManager& lives_;
};
