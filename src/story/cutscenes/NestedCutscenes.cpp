/*
 * Plays a whole scene as one record of another. Run creates it, ties it to the outer scene, waits
 * until it's over and then goes back to the place where the story was. Cleanup and IsWaiting reach
 * the inner scene through the state of the run, which is empty until the scene has been created.
 */
#include "NestedCutscenes.h"

#include "Cutscene.h"
#include "ICutsceneFactory.h"
#include "foundation/log/log.h"
#include "story/locations/ICutsceneLocationSwitcher.h"

static constexpr LogCategory nestedLog{"cutscenes"};

Routine PlayCutsceneActionLogic::Run(const PlayCutsceneActionData& data, ActionRun& run) {
    // Without this, a scene that plays itself would be nested without end.
    if (run.scene.IsWithin(data.CutsceneId)) {
        Log::Error(nestedLog, "The cutscene {0} plays itself", data.CutsceneId);
        co_return;
    }
    const std::string location = locationSwitcher_.CurrentLocation();
    EnumeratorResult<CutsceneResult> made;
    co_yield cutsceneFactory_.CreateFromId(data.CutsceneId, made);
    const std::shared_ptr<Cutscene> cutscene = made.value.scene;
    // The outer scene simply goes on with what follows. No place has been switched yet, so there's
    // none to return to.
    if (!cutscene) co_return;
    // Stored before the scene runs, so that IsWaiting can ask it while it plays, and Cleanup finds
    // it even if Run is cut short.
    run.State<NestedScene>().scene = cutscene;
    cutscene->ManualCleanup = true;
    cutscene->SetOuterScene(run.scene);
    co_yield cutscene->Run();
    // Only switches if necessary, because a switch restarts everything that moves in a place.
    if (locationSwitcher_.CurrentLocation() != location)
        co_yield locationSwitcher_.SwitchLocation(location);
}

void PlayCutsceneActionLogic::Cleanup(const PlayCutsceneActionData&, ActionRun& run) {
    if (const auto& cutscene = run.State<NestedScene>().scene) cutscene->Cleanup();
}

bool PlayCutsceneActionLogic::IsWaiting(const PlayCutsceneActionData&, ActionRun& run) {
    // Nothing is stored while the scene is still loading, and that doesn't count as waiting for
    // the player.
    const auto& cutscene = run.State<NestedScene>().scene;
    return cutscene && cutscene->WaitsForPlayer();
}
