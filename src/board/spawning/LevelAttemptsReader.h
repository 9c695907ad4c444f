// How often the player has tried the present level, as the one who was registered last knows it.
#pragma once
#include "IDynamicDifficultyAdjustment.h"

class LevelAttemptsReader : public ILevelAttemptsReader, public ILevelAttemptsReaderRegistry {
public:
    void Register(std::shared_ptr<const ILevelAttemptsReader> reader) override {
        reader_ = std::move(reader);
    }
    int Attempts() const override { return reader_ ? reader_->Attempts() : 0; }

private:
    std::shared_ptr<const ILevelAttemptsReader> reader_;
};

// Of a board that says itself how often its level was lost: a replay, or one made by command.
struct FixedLevelAttempts final : ILevelAttemptsReader {
    explicit FixedLevelAttempts(int attempts) : attempts(attempts) {}
    int Attempts() const override { return attempts; }
    const int attempts;
};
