#include "LevelCutsceneActions.h"

#include "ILevelCutscenesController.h"
#include "engine/node/node.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/stage/IMoveableController.h"
#include "story/stage/Moveable.h"

// ---------------------------------------------------------------- records
void LevelCutscenePauseData::Members(MemberList& m) {
    ActionData::Members(m);
    m("pai", PausedAtId);
    m("iwa", IgnoreWaitForLevelAttempt);
}

void LevelCutsceneFocalPointData::Members(MemberList& m) {
    ActionData::Members(m);
    m("id", Id);
    m("pos", Position);
}

void LevelCutsceneDisableObjectData::Members(MemberList& m) {
    ActionData::Members(m);
    m("cid", CharcterID);
    m("on", ObjectName);
    m("shown", IsShown);
}

void LevelCharacterLoadoutLogicData::Members(MemberList& m) {
    ActionData::Members(m);
    m("characterId", CharacterId);
    m("loadoutId", LoadoutId);
}

void LevelCutsceneBeginLevelData::Members(MemberList& m) {
    ActionData::Members(m);
    m("rlp", ResourcesLevelPath);
}

// ---------------------------------------------------------------- logics
Routine LevelCutscenePauseLogic::Run(const LevelCutscenePauseData& data, ActionRun&) {
    while (!data.IgnoreWaitForLevelAttempt && !controller_.IsReady()) co_yield NextStep;
    bool goesOn = false;
    const Connection heard = controller_.ContinueCutscene.Connect([&goesOn] { goesOn = true; });
    controller_.PauseCutsceneAt(data.PausedAtId);
    while (!goesOn) co_yield NextStep;
}

Routine LevelCutsceneFocalPointLogic::Run(const LevelCutsceneFocalPointData& data, ActionRun&) {
    focalPoints_.RegisterFocalPoint(data.Id, data.Position);
    co_return;
}

Routine LevelCutsceneDisableObjectLogic::Run(const LevelCutsceneDisableObjectData& data,
                                             ActionRun&) {
    SetState(data, data.IsShown);
    co_return;
}

void LevelCutsceneDisableObjectLogic::SetState(const LevelCutsceneDisableObjectData& data,
                                               bool enable) const {
    Moveable* const thing = moveables_.TryGetMoveable(data.CharcterID);
    if (Node* const part = thing ? thing->Owner().FindNode(data.ObjectName) : nullptr)
        part->SetActive(enable);
}

Routine LevelCharacterLoadoutLogic::Run(const LevelCharacterLoadoutLogicData& data, ActionRun&) {
    const Node* const character = placement_.GetPlacedCharacter(data.CharacterId);
    if (!character) co_return;
    const auto* const sheet =
        character->FindBelow<CharacterCustomizationConfiguration>(Search::All);
    auto* const visualizer = character->FindBelow<CharacterVisualizer>(Search::All);
    if (!sheet || !visualizer) co_return;
    visualizer->HideAllElements();
    for (const CharacterCustomization& look : sheet->customizations)
        if (look.isDefault) visualizer->ApplyCustomization(look);
}
