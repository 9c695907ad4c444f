// A scene stores at once what it changes and what the player chooses in it, and its task only when
// it's over. So it is written down how things looked before, until the scene has come to its end.
// Who loads an episode and finds that of a scene which was broken off gives them their old looks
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
        bool wasStored = false;  // else there was none
        bool wasLocked = false;  // the player couldn't change it by himself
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
    BrokenOffScene(ICutsceneEvents& cutscenes, IChooseCustomizationFlowEvents& choices,
                   ICustomizationModel& model, const ICustomizablesRegistry& customizables,
                   const IEpisodeModel& episodes, ITaskTreeFactory& trees, IUserSettings& settings,
                   IEpisodeAssetLoaderRegistry& loaders);
    Routine LoadEpisodeAssets(const Episode& episode) override;

private:
    void NoteAction(const ActionRun& run);
    void NoteChoices();
    void Note(const std::string& id, const OptionalId& now);
    void Forget();
    void PutBack();
    void GiveBack(const std::string& id, const ChangedLooks::Look& look);
    void ShowAsUnchosen(const std::string& id, const OptionalId& now);
    bool IsPlaying() const;
    bool IsTaskDone() const;

    ICustomizationModel& model_;
    const ICustomizablesRegistry& customizables_;
    const IEpisodeModel& episodes_;
    ITaskTreeFactory& trees_;
    IUserSettings& settings_;
    // On this machine: another one may have gone on with the story.
    PlayerPrefsSignedString slot_{"Story", "ChangedLooks"};
    LocalStorageJSONObject<ChangedLooks> storage_{slot_};
    ChangedLooks changed_ = storage_.Load();
    std::weak_ptr<const Cutscene> playing_;  // what has changed them, in this run
    std::vector<std::string> chosen_;        // in a visit that isn't over yet
    const Connection actionWillRun_, isChosen_, visitEnds_, hasEnded_, synced_;
};
