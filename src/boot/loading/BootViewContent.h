// Which scene new players see beside the button that begins the game. The story may choose another
// one for the next start.
#pragma once
#include "persistence/settings/IUserSettingsGetter.h"
#include "story/cutscenes/Cutscenes.h"

class MemberList;

struct BootViewContentPersistableState {
    std::string bootViewCutsceneId;
    void Members(MemberList& m);
    void MergeFromOther(const BootViewContentPersistableState& newest,
                        const BootViewContentPersistableState* last);
};

struct IBootViewContentController {
    virtual ~IBootViewContentController() = default;
    virtual std::string BootViewCharacterCutSceneID() const = 0;
    virtual void SetBootViewCharacterCutSceneID(std::string id) = 0;  // the caller saves
    // Leaves the result empty as long as the story has chosen none.
    virtual Routine LoadBootCharacterCutscene(
        EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) = 0;
};

class BootViewContentController : public IBootViewContentController {
public:
    BootViewContentController(IUserSettingsGetter<BootViewContentPersistableState>& state,
                              ICutsceneLoader& cutsceneLoader)
        : state_(state), cutsceneLoader_(cutsceneLoader) {}

    std::string BootViewCharacterCutSceneID() const override {
        return state_.Get()->bootViewCutsceneId;
    }
    void SetBootViewCharacterCutSceneID(std::string id) override {
        state_.Get()->bootViewCutsceneId = std::move(id);
    }
    Routine LoadBootCharacterCutscene(
        EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) override;

private:
    IUserSettingsGetter<BootViewContentPersistableState>& state_;
    ICutsceneLoader& cutsceneLoader_;
};

// "SetBootCutscene" in a script.
struct SetBootViewCutsceneActionData : ActionData {
    std::string cutsceneId;
    void Members(MemberList& m);
};

class SetBootViewCutsceneActionLogic : public ActionLogic<SetBootViewCutsceneActionData> {
public:
    SetBootViewCutsceneActionLogic(IBootViewContentController& controller,
                                   IActionLogicRegistry& actions)
        : controller_(controller) {
        actions.Register(*this);
    }
    Routine Run(const SetBootViewCutsceneActionData& data, bool isSkipping) override;

private:
    IBootViewContentController& controller_;
};
