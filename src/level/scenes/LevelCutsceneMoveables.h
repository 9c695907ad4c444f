// Things in a scene that show how the level is going. They move in a straight line between two
// named places as moves are used or time runs out. When the level ends, they move to one of two
// other places.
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
    float MaxPercentageTowardsDestination = 0;  // where on its way it stops, from 0 to 1
    void Members(MemberList& m) override;
};

struct LevelCutsceneEndStateMoveableLogicData : ParallelActionData {
    std::string MoveableID, PointWonId, PointLostId;
    float AnimationTime = 0;  // seconds
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- logics
struct LevelCutsceneMoveableServices {
    const ILevelCutscenesController& controller;
    IMoveableController& moveables;
};

// Eases towards the share of moves that have been used, and back if moves are added.
class LevelCutsceneMoveableLogic final : public ActionLogic<LevelCutsceneMoveableData> {
public:
    explicit LevelCutsceneMoveableLogic(const LevelCutsceneMoveableServices& services)
        : services_(services) {}
    Routine Run(const LevelCutsceneMoveableData& data, ActionRun& run) override;

private:
    const LevelCutsceneMoveableServices services_;
};

class LevelCutsceneTimedMoveableLogic final : public ActionLogic<LevelCutsceneTimedMoveableData> {
public:
    explicit LevelCutsceneTimedMoveableLogic(const LevelCutsceneMoveableServices& services)
        : services_(services) {}
    Routine Run(const LevelCutsceneTimedMoveableData& data, ActionRun& run) override;

private:
    const LevelCutsceneMoveableServices services_;
};

class LevelCutsceneEndStateMoveableLogic final
    : public ActionLogic<LevelCutsceneEndStateMoveableLogicData> {
public:
    explicit LevelCutsceneEndStateMoveableLogic(const LevelCutsceneMoveableServices& services)
        : services_(services) {}
    Routine Run(const LevelCutsceneEndStateMoveableLogicData& data, ActionRun& run) override;

private:
    const LevelCutsceneMoveableServices services_;
};
