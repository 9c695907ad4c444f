/*
 * Declares the entry point for starting levels, and the list of features that may start a level in
 * its place. The starter reads the list at each start, so features can register at any time
 * before.
 */
#pragma once
#include "level/session/ILevelFlowStarter.h"

#include <vector>

struct IFlowStack;
struct ILevelFlowFactory;

class ExternalLevelFlowStarterRegistry : public IExternalLevelFlowStarterRegistry {
public:
    const std::vector<IExternalLevelFlowStarter*>& Starters() const { return starters_; }
    void Register(IExternalLevelFlowStarter& starter) override { starters_.push_back(&starter); }

private:
    /* Asked in order of registration. The pointers aren't owned, so starters have to outlive their
       use here. */
    std::vector<IExternalLevelFlowStarter*> starters_;
};

class LevelFlowStarter : public ILevelFlowStarter {
public:
    LevelFlowStarter(ILevelFlowFactory& levelFlowFactory, IFlowStack& flowStack,
                     const ExternalLevelFlowStarterRegistry& externalStarters)
        : levelFlowFactory_(levelFlowFactory),
          flowStack_(flowStack),
          externalStarters_(externalStarters) {}

    void StartNextLevel() override;

private:
    ILevelFlowFactory& levelFlowFactory_;
    IFlowStack& flowStack_;
    const ExternalLevelFlowStarterRegistry& externalStarters_;
};
