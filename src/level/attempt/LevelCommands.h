// Console commands for the current level. Also makes other commands wait until it's the
// player's turn.
#pragma once
#include "LevelAttemptFlow.h"
#include "foundation/flows/running_work.h"

#include <expected>
#include <vector>

class Commands;
struct IFlowStack;
struct ILevelSessionEvents;
struct IMainViewController;
struct IViewStack;

struct PlayedLevelServices {
    Commands& commands;
    IFlowStack& flowStack;
    IViewStack& viewStack;
    IMainViewController& mainViewController;
    ILevelSessionEvents& sessionEvents;
    ILevelInfoFetcher& levelInfoFetcher;
    RunningAttempt& runningAttempt;
    const IBoosterModel& boosters;
};

class LevelCommands {
public:
    explicit LevelCommands(const PlayedLevelServices& services);

private:
    void ConnectSessionEvents();
    void StoreResult(LevelSessionResult result);

    std::vector<std::string> NamesOfBoosters() const;
    std::expected<std::vector<std::string>, std::string> ReadBoosters(
        const std::string& names) const;
    Routine Play(std::string boosters);
    std::string FindStartButton() const;
    void PrintAttempt() const;
    void EndByCheat(void (LevelCheating::*how)());
    bool AcceptsMoves() const;
    bool AwaitsPlayer() const;
    bool IsBoardBusy() const;
    bool AreViewsAtRest() const;

    const PlayedLevelServices services_;
    std::vector<LevelSessionResult> results_;
    bool isOpen_ = false;  // a session has started and its result isn't known yet
    std::vector<Connection> sessionEvents_;
    const std::shared_ptr<void> panel_, work_;
};
