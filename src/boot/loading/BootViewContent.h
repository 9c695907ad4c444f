// Which scene new players see beside the button that begins the game. The story may choose another
// one for the next start.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "story/actions/ActionLogic.h"

#include <optional>
#include <string>

class MemberList;
struct ICutsceneLoader;

struct BootViewContentPersistableState {
    std::optional<std::string> bootViewCutsceneId;  // older saves have an empty one
    void Members(MemberList& m);
    void MergeFromOther(const BootViewContentPersistableState& newest,
                        const BootViewContentPersistableState* last);
};

struct IBootViewContentController {
    virtual ~IBootViewContentController() = default;
    virtual std::string BootViewCharacterCutSceneID() const = 0;
    virtual void SetBootViewCharacterCutSceneID(std::string id) = 0;  // the caller saves
    // Leaves the result empty as long as the story has chosen none that can be shown.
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

// "SetBootCutscene" in a script.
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
