// Dreams: levels with a film and a scene around their boards. One that is due comes before the next
// main level, and moves no progress on.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string>

class Node;
class Routine;
struct ILevelAsset;
template <class T> class EnumeratorResult;

struct IVideoMatchLevels {
    virtual ~IVideoMatchLevels() = default;
    virtual std::string PlayFlowIdentifier() const = 0;       // see PlayFlowIdentifiers
    virtual const std::string& AvailableLevelId() const = 0;  // the one that is due, or empty
    virtual const std::string& LastAvailableId() const = 0;   // also when it is over
    // Chooses the first that is due. The choice stays until it is over, or the progress moves.
    virtual bool HasAvailableLevel() = 0;
    virtual bool IsLevelWithIdBasedOnProgressionRequirements(const std::string& id) const = 0;
    virtual bool ShouldShowPreGameView() = 0;
    virtual void GlobalEnable(bool enabled) = 0;  // for the rest of the run

    // What can't be played isn't there for the rest of the run.
    virtual void PutAside(const std::string& id) = 0;
    virtual bool Pays(const std::string& id) const = 0;  // once, unless it may come again
};

struct IVideoMatchLevelsEvents {
    virtual ~IVideoMatchLevelsEvents() = default;
    Event<const std::string&> VideoMatchLevelWithIdCompleted, VideoMatchLevelWithIdSkipped,
        VideoMatchLevelithIdStarted;
    // After the first two, and when the one that was due isn't any more.
    Event<> VideoMatchLevelWasFinished;
};

// Each dream brings these, as templates with these names.
enum class VideoMatchLevelTemplate {
    PlayButton,
    PreGameView,
    LevelCompletedView,
    GameViewContent,
    GameViewBackgroundContent
};

struct IVideoMatchLevelsAssets {
    virtual ~IVideoMatchLevelsAssets() = default;
    virtual bool HasAvailableAssets() = 0;  // one is due, and on this machine
    virtual const std::string& GetLastRetrievedLevelAssetName() const = 0;
    // Of the one that is due. The same board until it is over.
    virtual std::shared_ptr<const ILevelAsset> GetLevelAsset() = 0;
    virtual std::string GetCutsceneAsset() const = 0;  // the scene's id; empty: there is none
    // The original, or null. The view after it is that of the last one.
    virtual Routine LoadTemplate(VideoMatchLevelTemplate which, EnumeratorResult<Node*> result) = 0;
    // The bytes of a film out of its archive; null: it is played without.
    virtual const std::string_view* FindFilm(const std::string& path) const = 0;
};
