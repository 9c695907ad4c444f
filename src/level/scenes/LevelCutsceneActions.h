// Simple records of scenes that follow a level.
#pragma once
#include "engine/node/object.h"
#include "story/actions/ActionLogic.h"

struct ICharacterPlacementController;
struct ILevelCutsceneFocalPointRegistry;
struct ILevelCutscenesController;
struct IMoveableController;

// Pauses the scene until the view that shows it lets it go on.
struct LevelCutscenePauseData : ActionData {
    // Views can wait for it. SnofflesSkydiveNightmare.cpp does, so a won level would never end if
    // you renamed the points in Cutscenes/Shared/dream-fall.json.
    std::string PausedAtId;
    bool IgnoreWaitForLevelAttempt = false;  // pause without waiting for a level to start
    void Members(MemberList& m) override;
};

// Names a place. Other records move things between such places.
struct LevelCutsceneFocalPointData : ActionData, ISerializablePositionalAction {
    std::string Id;
    void Members(MemberList& m) override;
};

// Hides a part of a thing until the scene is over, or shows it again before that.
struct LevelCutsceneDisableObjectData : ActionData {
    std::string CharcterID, ObjectName;  // the thing's id, and the path from its node to the part
    bool IsShown = false;
    void Members(MemberList& m) override;
};

// Dresses a character in their default look, whatever the player has chosen.
struct LevelCharacterLoadoutLogicData : ActionData {
    std::string CharacterId;
    std::string LoadoutId;  // not used
    void Members(MemberList& m) override;
};

// Names the level that the scene belongs to. Only for people who read the file.
struct LevelCutsceneBeginLevelData : ActionData, IActionHasNoLogic {
    std::string ResourcesLevelPath;
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- logics
class LevelCutscenePauseLogic final : public ActionLogic<LevelCutscenePauseData> {
public:
    explicit LevelCutscenePauseLogic(ILevelCutscenesController& controller)
        : controller_(controller) {}
    Routine Run(const LevelCutscenePauseData& data, ActionRun& run) override;

private:
    ILevelCutscenesController& controller_;
};

class LevelCutsceneFocalPointLogic final : public ActionLogic<LevelCutsceneFocalPointData> {
public:
    explicit LevelCutsceneFocalPointLogic(ILevelCutsceneFocalPointRegistry& focalPoints)
        : focalPoints_(focalPoints) {}
    Routine Run(const LevelCutsceneFocalPointData& data, ActionRun& run) override;

private:
    ILevelCutsceneFocalPointRegistry& focalPoints_;
};

class LevelCutsceneDisableObjectLogic final : public ActionLogic<LevelCutsceneDisableObjectData> {
public:
    explicit LevelCutsceneDisableObjectLogic(IMoveableController& moveables)
        : moveables_(moveables) {}
    Routine Run(const LevelCutsceneDisableObjectData& data, ActionRun& run) override;
    void Cleanup(const LevelCutsceneDisableObjectData& data, ActionRun&) override {
        SetState(data, true);
    }

private:
    void SetState(const LevelCutsceneDisableObjectData& data, bool enable) const;
    IMoveableController& moveables_;
};

class LevelCharacterLoadoutLogic final : public ActionLogic<LevelCharacterLoadoutLogicData> {
public:
    explicit LevelCharacterLoadoutLogic(const ICharacterPlacementController& placement)
        : placement_(placement) {}
    Routine Run(const LevelCharacterLoadoutLogicData& data, ActionRun& run) override;

private:
    const ICharacterPlacementController& placement_;
};
