#include "BootViewContent.h"

#include "foundation/records/kinds.h"
#include "persistence/settings/SettingsSections.h"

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

void RegisterBootViewContent(Container& c) {
    using State = BootViewContentPersistableState;
    AddSettings<State>(c, "bootViewContent", Table::Private);
    c.AddClass<BootViewContentController, IUserSettingsGetter<State>, ICutsceneLoader>(
         "BootSystemBuilder")
        .As<IBootViewContentController>();
    c.AddClass<SetBootViewCutsceneActionLogic, IBootViewContentController, IActionLogicRegistry>(
        "SetBootCutscene");
}

void RegisterBootViewActions() {
    Kinds<ActionData>::Add<SetBootViewCutsceneActionData>("SetBootCutscene");
}
