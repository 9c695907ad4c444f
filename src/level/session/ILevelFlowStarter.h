// Starts the next level, for all buttons and scenes that lead to it.
#pragma once

struct ILevelFlowStarter {
    virtual ~ILevelFlowStarter() = default;
    virtual void StartNextLevel() = 0;  // does nothing if a level is already on the flow stack
};

// Starts something else in place of the next level, such as a minigame.
struct IExternalLevelFlowStarter {
    virtual ~IExternalLevelFlowStarter() = default;
    virtual bool TryStartNextLevel() = 0;  // true if it has started a flow of its own
};

struct IExternalLevelFlowStarterRegistry {
    virtual ~IExternalLevelFlowStarterRegistry() = default;
    virtual void Register(IExternalLevelFlowStarter& starter) = 0;
};
