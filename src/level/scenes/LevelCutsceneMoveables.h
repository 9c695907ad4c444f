// Things in a scene show how a level goes: on the straight way between two named places they follow
// its moves or its clock, and at its end they go to one of two.
#pragma once
#include "engine/node/object.h"
#include "story/actions/ActionLogic.h"

class Moveable;
struct ILevelAttempt;
struct ILevelCutscenesController;
struct IMoveableController;

struct LevelCutsceneMoveableData : ParallelActionData {
    std::string MoveableID, FocalStartPointId, FocalDestinationPointId;
    void Members(MemberList& m) override;
};

struct LevelCutsceneTimedMoveableData : LevelCutsceneMoveableData {
    float MaxPercentageTowardsDestination = 0;  // the part of the way after which it stops
    void Members(MemberList& m) override;
};

struct LevelCutsceneEndStateMoveableLogicData : ParallelActionData {
    std::string MoveableID, PointWonId, PointLostId;
    float AnimationTime = 0;  // seconds
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- what they do
struct LevelCutsceneMoveableServices {
    const ILevelCutscenesController& controller;
    IMoveableController& moveables;
};

// Eases towards the share of the moves that are used, also back when there are more again.
class LevelCutsceneMoveableLogic final : public ActionLogic<LevelCutsceneMoveableData> {
public:
    explicit LevelCutsceneMoveableLogic(const LevelCutsceneMoveableServices& services)
        : s_(services) {}
    Routine Run(const LevelCutsceneMoveableData& data, ActionRun& run) override;

private:
    const LevelCutsceneMoveableServices s_;
};

class LevelCutsceneTimedMoveableLogic final : public ActionLogic<LevelCutsceneTimedMoveableData> {
public:
    explicit LevelCutsceneTimedMoveableLogic(const LevelCutsceneMoveableServices& services)
        : s_(services) {}
    Routine Run(const LevelCutsceneTimedMoveableData& data, ActionRun& run) override;

private:
    const LevelCutsceneMoveableServices s_;
};

class LevelCutsceneEndStateMoveableLogic final
    : public ActionLogic<LevelCutsceneEndStateMoveableLogicData> {
public:
    explicit LevelCutsceneEndStateMoveableLogic(const LevelCutsceneMoveableServices& services)
        : s_(services) {}
    Routine Run(const LevelCutsceneEndStateMoveableLogicData& data, ActionRun& run) override;

private:
    const LevelCutsceneMoveableServices s_;
};
