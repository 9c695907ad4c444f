// Commands with settings for all boards, and a panel for using any booster on the current board.
#pragma once
#include "board/boosters/IBoosterUtility.h"
#include "foundation/fibers/fiber.h"

#include <memory>

class Commands;

class BoosterDebugMenu : public IBoosterResultHandler {
public:
    void SetEnabled(bool enabled);
    void BoosterTriggered() override { pendingBooster_.clear(); }
    void BoosterCancelled() override { pendingBooster_.clear(); }

private:
    void Draw();
    void Use(const std::string& type, const std::string& name);

    std::shared_ptr<void> panel_;
    std::string pendingBooster_;  // the name of a booster that waits for the player's tap
    const Connection leftBoard_ = CurrentLevelBoosters::Left.Connect([this] {
        boosterFiber_.Terminate();
        pendingBooster_.clear();
    });
    Fiber boosterFiber_;
};

class GameboardCommandHandler {
public:
    explicit GameboardCommandHandler(Commands& commands);

private:
    BoosterDebugMenu menu_;
};
