// Dreams are levels with a film and a scene around the board. They come before a main level, and
// don't change the main progress.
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
    virtual const std::string& AvailableLevelId() const = 0;  // the dream that is due, or empty
    virtual const std::string& LastAvailableId() const = 0;   // the dream last started or skipped
    // Chooses the first dream that is due. The choice stays until the dream is over (here or on
    // another device) or excluded, dreams are turned off, or the main progress changes.
    virtual bool HasAvailableLevel() = 0;
    virtual bool IsLevelWithIdBasedOnProgressionRequirements(const std::string& id) const = 0;
    virtual bool ShouldShowPreGameView() = 0;
    virtual void GlobalEnable(bool enabled) = 0;  // until the game is closed

    // Call this for a dream that can't be played. It's left out until the game is closed.
    virtual void Exclude(const std::string& id) = 0;
    virtual bool PaysReward(
        const std::string& id) const = 0;  // only once, unless it can be replayed
};

struct IVideoMatchLevelsEvents {
    virtual ~IVideoMatchLevelsEvents() = default;
    Event<const std::string&> VideoMatchLevelWithIdCompleted, VideoMatchLevelWithIdSkipped,
        VideoMatchLevelithIdStarted;
    // Raised when a dream is completed or skipped, when it can't be started, and when the chosen
    // one isn't due any more.
    Event<> VideoMatchLevelWasFinished;
};

// Each dream has a template with each of these names. A new one also needs a row in
// VideoMatchLevelsAssets.cpp.
enum class VideoMatchLevelTemplate {
    PlayButton,
    PreGameView,
    LevelCompletedView,
    GameViewContent,
    GameViewBackgroundContent
};

struct IVideoMatchLevelsAssets {
    virtual ~IVideoMatchLevelsAssets() = default;
    virtual bool HasAvailableAssets() = 0;  // a dream is due, and its files are on this machine
    virtual const std::string& GetLastRetrievedLevelAssetName() const = 0;
    // The board of the dream that is due. It's the same until the dream is over.
    virtual std::shared_ptr<const ILevelAsset> GetLevelAsset() = 0;
    virtual std::string GetCutsceneAsset() const = 0;  // the scene's id, or empty
    // Loads a template of the dream that is due; null if there is none. LevelCompletedView comes
    // from the dream that has just ended.
    virtual Routine LoadTemplate(VideoMatchLevelTemplate which, EnumeratorResult<Node*> result) = 0;
    // The bytes of a film in an archive. Null if there is none; the dream is then played without
    // it.
    virtual const std::string_view* FindFilm(const std::string& path) const = 0;
};
