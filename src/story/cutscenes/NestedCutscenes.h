// Plays another scene in the middle of one, and comes back to the place where that was.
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
    // What it has placed stays until the outer scene is over.
    void Cleanup(const PlayCutsceneActionData& data, ActionRun& run) override;
    bool Waits(const PlayCutsceneActionData& data, ActionRun& run) override;

private:
    struct Nested {
        std::shared_ptr<Cutscene> scene;
    };

    ICutsceneFactory& cutsceneFactory_;
    ICutsceneLocationSwitcher& locationSwitcher_;
};
