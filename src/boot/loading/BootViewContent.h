// The scene that new players see next to the button that starts the game. The story can choose
// another one for the next start.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "story/actions/ActionLogic.h"

#include <optional>
#include <string>

class MemberList;
struct ICutsceneLoader;

struct BootViewContentPersistableState {
    std::optional<std::string> bootViewCutsceneId;  // null or empty: none was chosen
    void Members(MemberList& m);
    void MergeFromOther(const BootViewContentPersistableState& newest,
                        const BootViewContentPersistableState* last);
};

struct IBootViewContentController {
    virtual ~IBootViewContentController() = default;
    virtual std::string BootViewCharacterCutSceneID() const = 0;
    virtual void SetBootViewCharacterCutSceneID(std::string id) = 0;  // the caller must save
    // The result stays empty if the story hasn't chosen a scene, or if that scene can't be loaded.
    virtual Routine LoadBootCharacterCutscene(EnumeratorResult<std::string> result) = 0;
};

class BootViewContentController : public IBootViewContentController {
public:
    BootViewContentController(IUserSettingsGetter<BootViewContentPersistableState>& state,
                              ICutsceneLoader& cutsceneLoader)
        : state_(state), cutsceneLoader_(cutsceneLoader) {}

    std::string BootViewCharacterCutSceneID() const override {
        return state_.Get()->bootViewCutsceneId.value_or("");
    }
    void SetBootViewCharacterCutSceneID(std::string id) override {
        state_.Get()->bootViewCutsceneId = std::move(id);
    }
    Routine LoadBootCharacterCutscene(EnumeratorResult<std::string> result) override;

private:
    IUserSettingsGetter<BootViewContentPersistableState>& state_;
    ICutsceneLoader& cutsceneLoader_;
};

// The action "SetBootCutscene" in scenes.
struct SetBootViewCutsceneActionData : ActionData {
    std::string cutsceneId;
    void Members(MemberList& m) override;
};

class SetBootViewCutsceneActionLogic final : public ActionLogic<SetBootViewCutsceneActionData> {
public:
    explicit SetBootViewCutsceneActionLogic(IBootViewContentController& controller)
        : controller_(controller) {}
    Routine Run(const SetBootViewCutsceneActionData& data, ActionRun& run) override;

private:
    IBootViewContentController& controller_;
};
