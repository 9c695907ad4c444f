// A scene stores what it changes at once, and its task only when it's over. So it is written down
// how things looked before, until the scene has come to its end. Who loads an episode and finds
// that of a scene which was broken off gives them their old looks back.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"
#include "story/episodes/IEpisodeAssetLoader.h"

#include <map>
#include <memory>

class ActionRun;
class Cutscene;
struct ICutsceneEvents;
struct ICustomizablesRegistry;
struct ICustomizationModel;
struct IEpisodeModel;
struct ITaskTreeFactory;
struct IUserSettings;

struct ChangedLooks {
    struct Look {
        bool wasStored = false;  // else there was none
        OptionalId before, now;
        void Members(MemberList& m);
    };
    std::string scene;
    std::map<std::string, Look> things;
    bool wasDone = false;  // its task, before it began: the scene was played again
    bool arePutBack = false;

    void Members(MemberList& m);
};

class BrokenOffScene final : public IEpisodeAssetLoader {
public:
    BrokenOffScene(ICutsceneEvents& cutscenes, ICustomizationModel& model,
                   const ICustomizablesRegistry& customizables, const IEpisodeModel& episodes,
                   ITaskTreeFactory& trees, IUserSettings& settings,
                   IEpisodeAssetLoaderRegistry& loaders);
    Routine LoadEpisodeAssets(const Episode& episode) override;

private:
    void NoteChange(const ActionRun& run);
    void Forget();
    void PutBack();
    void ShowAsUnchosen(const std::string& id, const OptionalId& now);
    bool IsPlaying() const;
    bool IsTaskDone() const;

    ICustomizationModel& model_;
    const ICustomizablesRegistry& customizables_;
    const IEpisodeModel& episodes_;
    ITaskTreeFactory& trees_;
    // On this machine: another one may have gone on with the story.
    PlayerPrefsSignedString slot_{"Story", "ChangedLooks"};
    LocalStorageJSONObject<ChangedLooks> storage_{slot_};
    ChangedLooks changed_ = storage_.Load();
    std::weak_ptr<const Cutscene> playing_;  // what has changed them, in this run
    const Connection actionWillRun_, hasEnded_, synced_;
};
