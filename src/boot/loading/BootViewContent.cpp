#include "BootViewContent.h"

#include "foundation/records/members.h"
#include "story/cutscenes/ICutsceneFactory.h"

void BootViewContentPersistableState::Members(MemberList& m) { m("csid", bootViewCutsceneId); }

void BootViewContentPersistableState::MergeFromOther(const BootViewContentPersistableState& newest,
                                                     const BootViewContentPersistableState*) {
    const auto isChosen = [](const auto& id) { return id && !id->empty(); };
    if (!isChosen(bootViewCutsceneId) && isChosen(newest.bootViewCutsceneId))
        bootViewCutsceneId = newest.bootViewCutsceneId;
}

Routine BootViewContentController::LoadBootCharacterCutscene(EnumeratorResult<std::string> result) {
    const std::string id = BootViewCharacterCutSceneID();
    if (id.empty()) co_return;
    EnumeratorResult<CutsceneAssetResult> loaded;
    co_yield cutsceneLoader_.LoadCutsceneAsset(id, loaded);
    if (loaded.value.scene) result.value = id;
}

void SetBootViewCutsceneActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("cutsceneId", cutsceneId);
}

Routine SetBootViewCutsceneActionLogic::Run(const SetBootViewCutsceneActionData& data, ActionRun&) {
    controller_.SetBootViewCharacterCutSceneID(data.cutsceneId);
    co_return;
}
