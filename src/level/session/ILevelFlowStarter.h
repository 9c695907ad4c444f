// Starts the next level, for every button and scene that leads there.
#pragma once

struct ILevelFlowStarter {
    virtual ~ILevelFlowStarter() = default;
    virtual void StartNextLevel() = 0;  // does nothing while a level is on the flow stack
};

// Takes the next level's turn, as a minigame does.
struct IExternalLevelFlowStarter {
    virtual ~IExternalLevelFlowStarter() = default;
    virtual bool TryStartNextLevel() = 0;  // true: it has started a flow of its own
};

struct IExternalLevelFlowStarterRegistry {
    virtual ~IExternalLevelFlowStarterRegistry() = default;
    virtual void Register(IExternalLevelFlowStarter& starter) = 0;
};
