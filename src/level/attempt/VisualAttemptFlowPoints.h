#pragma once
#include "IVisualAttemptFlowPoints.h"
#include "LevelPlayConfig.h"
#include "engine/node/object.h"

class VisualBoardRevealSystem;
struct ILevelTransitionsConfig;
struct ITransitionController;
struct IVisualReminders;

// Shows everything in main levels, and less in other kinds of levels.
class VisualAttemptFlowPoints : public IVisualAttemptFlowPoints {
public:
    VisualAttemptFlowPoints(ILevelPlayConfigFactory& levelPlayConfigFactory,
                            IVisualReminders& visualReminders,
                            ITransitionController& transitionController,
                            ILevelTransitionsConfig& levelTransitionsConfig)
        : levelPlayConfigFactory_(levelPlayConfigFactory),
          visualReminders_(visualReminders),
          transitionController_(transitionController),
          levelTransitionsConfig_(levelTransitionsConfig) {}

    Routine Initialize(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                       IGameboardViewController& gameboardViewController) override;
    Routine Unboxing(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                     IGameboardFacade& gameboard) override;
    Routine PreTutorial(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                        IGameboardFacade& gameboard, const TutorialDefinition& tutorial) override;
    Routine PreAttempt(ILevelInfo& flowInfo, IGameViewController& gameViewController) override;
    Routine PreContinueOption(ILevelInfo& flowInfo, IGameViewController& gameViewController,
                              IGameboardViewController& gameboardViewController) override;
    Routine OnContinue(ContinueLevelAction continueAction, ILevelInfo& flowInfo,
                       IGameViewController& gameViewController,
                       IGameboardViewController& gameboardViewController, int movesAdded) override;
    Routine Completed(ILevelInfo& flowInfo, IGameViewController& gameViewController) override;
    Routine Failed(ILevelInfo& flowInfo, IGameViewController& gameViewController) override;

private:
    Routine DoFullRevealIfNotRevealedYet(const ILevelInfo& levelInfo, IGameboardFacade& gameboard,
                                         float waitDuration);
    static Routine Reveal(Ref<VisualBoardRevealSystem> reveal, BoardRevealParams params,
                          ITransitionController* transitions, float waitDuration);

    ILevelPlayConfigFactory& levelPlayConfigFactory_;
    IVisualReminders& visualReminders_;
    ITransitionController& transitionController_;
    ILevelTransitionsConfig& levelTransitionsConfig_;
};
