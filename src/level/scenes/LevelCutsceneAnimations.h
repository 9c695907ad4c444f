// Animations of people in a scene that depend on the level.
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

// Holds the scene until only RunUntilMovesLeft moves are left, or the level ends.
struct LevelCutsceneMovesBasedAnimationData : LevelCutsceneAnimationData {
    int RunUntilMovesLeft = 0;
    void Members(MemberList& m) override;
};

// Only plays if the level ends in this state.
struct LevelCutsceneEndStateAnimationData : LevelCutsceneAnimationData {
    BoardState TriggerState = BoardState::CompletedGoals;
    void Members(MemberList& m) override;
};

// If RunUntilMovesLeft has already been reached, skips animations that the scene should wait for.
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
    // The waits of all running scenes. The first record that reaches its number of moves ends
    // them all.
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
