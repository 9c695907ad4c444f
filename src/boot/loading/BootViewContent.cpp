#include "BootViewContent.h"

#include "foundation/records/members.h"

void BootViewContentPersistableState::Members(MemberList& m) { m("csid", bootViewCutsceneId); }

void BootViewContentPersistableState::MergeFromOther(const BootViewContentPersistableState& newest,
                                                     const BootViewContentPersistableState*) {
    if (bootViewCutsceneId.empty()) bootViewCutsceneId = newest.bootViewCutsceneId;
}

Routine BootViewContentController::LoadBootCharacterCutscene(
    EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) {
    const std::string id = BootViewCharacterCutSceneID();
    if (!id.empty()) co_yield cutsceneLoader_.LoadCutsceneAsset(id, result);
}

void SetBootViewCutsceneActionData::Members(MemberList& m) { m("cutsceneId", cutsceneId); }

Routine SetBootViewCutsceneActionLogic::Run(const SetBootViewCutsceneActionData& data, bool) {
    controller_.SetBootViewCharacterCutSceneID(data.cutsceneId);
    co_return;
}
