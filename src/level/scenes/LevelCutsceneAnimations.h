// People in a scene show how a level goes.
#pragma once
#include "board/goals/ILevelAttempt.h"
#include "story/characters/actions/AnimationActions.h"

#include <map>

struct ILevelCutscenesController;

struct LevelCutsceneAnimationData : CharacterAnimationDataOf<ParallelActionData> {
    LevelCutsceneAnimationData() { EnableInAnim = EnableOutAnim = true; }
    bool WaitForPrimaryCompletion = false, WaitForFaceAnimationCompletion = false;
    void Members(MemberList& m) override;
};

// Holds the scene until so many moves are left.
struct LevelCutsceneMovesBasedAnimationData : LevelCutsceneAnimationData {
    int RunUntilMovesLeft = 0;
    void Members(MemberList& m) override;
};

// Only when the level ends so.
struct LevelCutsceneEndStateAnimationData : LevelCutsceneAnimationData {
    BoardState TriggerState = BoardState::CompletedGoals;
    void Members(MemberList& m) override;
};

// What is to be waited for never begins once so few moves are left.
class LevelCutsceneMovesBasedAnimationLogic final
    : public ActionLogic<LevelCutsceneMovesBasedAnimationData> {
public:
    LevelCutsceneMovesBasedAnimationLogic(const ILevelCutscenesController& controller,
                                          ICharacterAnimationController& animations)
        : controller_(controller), animations_(animations) {}
    Routine Run(const LevelCutsceneMovesBasedAnimationData& data, ActionRun& run) override;

private:
    Routine WaitFor(const ActionData* record, std::vector<Routine> animations);
    void EndWaiting();

    const ILevelCutscenesController& controller_;
    ICharacterAnimationController& animations_;
    // Of all scenes that play. Who reaches its moves first ends the waiting of all others.
    std::map<const ActionData*, std::shared_ptr<Fiber>> waitFibers_;
};

class LevelCutsceneEndStateAnimationLogic final
    : public ActionLogic<LevelCutsceneEndStateAnimationData> {
public:
    LevelCutsceneEndStateAnimationLogic(const ILevelCutscenesController& controller,
                                        ICharacterAnimationController& animations)
        : controller_(controller), animations_(animations) {}
    Routine Run(const LevelCutsceneEndStateAnimationData& data, ActionRun& run) override;

private:
    const ILevelCutscenesController& controller_;
    ICharacterAnimationController& animations_;
};
