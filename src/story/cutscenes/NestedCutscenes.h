// Plays another scene within a scene, then returns to the location of the outer one.
#pragma once
#include "story/actions/ActionLogic.h"

struct ICutsceneFactory;
struct ICutsceneLocationSwitcher;

struct PlayCutsceneActionData : ActionData {
    std::string CutsceneId;
    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("cutsceneId", CutsceneId);
    }
};

class PlayCutsceneActionLogic final : public ActionLogic<PlayCutsceneActionData> {
public:
    PlayCutsceneActionLogic(ICutsceneFactory& cutsceneFactory,
                            ICutsceneLocationSwitcher& locationSwitcher)
        : cutsceneFactory_(cutsceneFactory), locationSwitcher_(locationSwitcher) {}
    Routine Run(const PlayCutsceneActionData& data, ActionRun& run) override;
    // Whatever the inner scene has placed stays until the outer one is over.
    void Cleanup(const PlayCutsceneActionData& data, ActionRun& run) override;
    bool IsWaiting(const PlayCutsceneActionData& data, ActionRun& run) override;

private:
    struct NestedScene {
        std::shared_ptr<Cutscene> scene;
    };

    ICutsceneFactory& cutsceneFactory_;
    ICutsceneLocationSwitcher& locationSwitcher_;
};
