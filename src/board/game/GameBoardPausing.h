// The pause switch of a board.
#pragma once
#include "board/systems/IGameboardPausing.h"

class GameBoardPausing final : public IGameboardPausing {
public:
    void Pause() override {
        Paused.Raise();
        isPaused_ = true;
    }

    void Unpause() override {
        Unpaused.Raise();
        isPaused_ = false;
    }

    bool IsPaused() const override { return isPaused_; }

private:
    bool isPaused_ = false;
};
