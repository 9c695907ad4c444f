#include "BootViewContent.h"

#include "foundation/records/members.h"

void BootViewContentPersistableState::Members(MemberList& m) { m("csid", bootViewCutsceneId); }

void BootViewContentPersistableState::MergeFromOther(const BootViewContentPersistableState& newest,
                                                     const BootViewContentPersistableState*) {
    if (bootViewCutsceneId.empty()) bootViewCutsceneId = newest.bootViewCutsceneId;
}

Routine BootViewContentController::LoadBootCharacterCutscene(EnumeratorResult<std::string> result) {
    result.value = BootViewCharacterCutSceneID();
    co_return;
}

void SetBootViewCutsceneActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("cutsceneId", cutsceneId);
}

Routine SetBootViewCutsceneActionLogic::Run(const SetBootViewCutsceneActionData& data, ActionRun&) {
    controller_.SetBootViewCharacterCutSceneID(data.cutsceneId);
    co_return;
}
