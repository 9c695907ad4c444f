// A scene hands the player over to the next level, and goes on when he is back.
#pragma once
#include "story/actions/ActionLogic.h"

struct IFlowStack;
struct ILevelFlowStarter;
struct ILevelTransitionsController;
struct IMainProgressionModel;
struct ITransitionController;

struct PlayLevelActionData : ActionData {
    int MaxProgression = -1;  // nobody who is further plays; below 0 everybody does
    void Members(MemberList& m) override;
};

// Also when the scene is skipped.
class PlayLevelActionLogic final : public ActionLogic<PlayLevelActionData> {
public:
    PlayLevelActionLogic(ILevelFlowStarter& levelFlowStarter, IFlowStack& flowStack,
                         ITransitionController& transitionController,
                         ILevelTransitionsController& levelTransitionsController,
                         IMainProgressionModel& mainProgressionModel)
        : levelFlowStarter_(levelFlowStarter),
          flowStack_(flowStack),
          transitionController_(transitionController),
          levelTransitionsController_(levelTransitionsController),
          mainProgressionModel_(mainProgressionModel) {}
    Routine Run(const PlayLevelActionData& data, ActionRun& run) override;
    bool Waits(const PlayLevelActionData&, ActionRun&) override { return true; }

private:
    ILevelFlowStarter& levelFlowStarter_;
    IFlowStack& flowStack_;
    ITransitionController& transitionController_;
    ILevelTransitionsController& levelTransitionsController_;
    IMainProgressionModel& mainProgressionModel_;
};
