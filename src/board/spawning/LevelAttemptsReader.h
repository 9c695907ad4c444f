// How often the player has tried the current level, according to the reader that was registered
// last.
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

// For boards with a fixed number of attempts, such as replays and boards created by a command.
struct FixedLevelAttempts final : ILevelAttemptsReader {
    explicit FixedLevelAttempts(int attempts) : attempts(attempts) {}
    int Attempts() const override { return attempts; }
    const int attempts;
};
