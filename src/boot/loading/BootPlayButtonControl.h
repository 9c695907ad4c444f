// New players start the game by pressing a button.
#pragma once
#include "level/next/IMainProgressionModel.h"

struct IBootPlayButtonControl {
    virtual ~IBootPlayButtonControl() = default;
    virtual bool EnablePlayButton() const = 0;
};

class BootPlayButtonControl : public IBootPlayButtonControl {
public:
    explicit BootPlayButtonControl(IMainProgressionModelWriter& progression)
        : progression_(progression) {}
    bool EnablePlayButton() const override { return progression_.GetProgress() < 1; }

private:
    IMainProgressionModelWriter& progression_;
};

// For runs without a player, which go on to the main screen by themselves.
struct DisabledPlayButton : IBootPlayButtonControl {
    bool EnablePlayButton() const override { return false; }
};
