// Undoes the changes of scenes that were cut short. A scene stores its changes and the player's
// choices at once, but its task is only done when it's over. So until then, this class stores how
// things looked before. If these looks are still stored when an episode is loaded, things get them
// back.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"
#include "story/episodes/IEpisodeAssetLoader.h"

#include <map>
#include <memory>
#include <vector>

class ActionRun;
class Cutscene;
struct IChooseCustomizationFlowEvents;
struct ICutsceneEvents;
struct ICustomizablesRegistry;
struct ICustomizationModel;
struct IEpisodeModel;
struct ITaskTreeFactory;
struct IUserSettings;

struct ChangedLooks {
    struct Look {
        bool wasStored = false;  // false: it had its default look
        bool wasLocked = false;  // the player couldn't change it freely
        OptionalId before, now;
        void Members(MemberList& m);
    };
    std::string scene;
    std::map<std::string, Look> things;
    bool wasTaskDone = false;  // the task was done before, so the scene was played again
    bool areRestored = false;

    void Members(MemberList& m);
};

class InterruptedSceneUndo final : public IEpisodeAssetLoader {
public:
    InterruptedSceneUndo(ICutsceneEvents& cutscenes, IChooseCustomizationFlowEvents& choices,
                         ICustomizationModel& model, const ICustomizablesRegistry& customizables,
                         const IEpisodeModel& episodes, ITaskTreeFactory& trees,
                         IUserSettings& settings, IEpisodeAssetLoaderRegistry& loaders);
    Routine LoadEpisodeAssets(const Episode& episode) override;

private:
    void TrackAction(const ActionRun& run);
    void TrackChoices();
    void TrackChange(const std::string& id, const OptionalId& now);
    void Clear();
    void RestoreLooks();
    void RestoreLook(const std::string& id, const ChangedLooks::Look& look);
    void RemoveChoice(const std::string& id, const OptionalId& now);
    bool IsPlaying() const;
    bool IsTaskDone() const;

    ICustomizationModel& model_;
    const ICustomizablesRegistry& customizables_;
    const IEpisodeModel& episodes_;
    ITaskTreeFactory& trees_;
    IUserSettings& settings_;
    // Only stored on this machine, because another one may have gone on with the story.
    PlayerPrefsSignedString slot_{"Story", "ChangedLooks"};
    LocalStorageJSONObject<ChangedLooks> storage_{slot_};
    ChangedLooks changed_ = storage_.Load();
    std::weak_ptr<const Cutscene> playing_;  // the scene that made the changes, if in this run
    std::vector<std::string> chosen_;        // ids of things whose new look isn't final yet
    const Connection actionWillRun_, customizationChosen_, choiceEnded_, cutsceneEnded_, synced_;
};
