// Loads people and their clips in advance, so that scenes needn't wait for them.
#pragma once
#include "ICharacterLoader.h"
#include "foundation/events/event.h"
#include "story/cutscenes/ICutsceneDependencyHandler.h"

#include <map>
#include <vector>

struct IBackgroundCutsceneControllerEvents;
struct ICharacterAnimationClipLoader;
struct ICharacterSceneObjectIDLookup;
struct ICharacterPlacementController;
struct ICutsceneEvents;

// Loads all people of a scene, with the clips that they will play.
class CharacterCutsceneDependencyHandler final : public ICutsceneDependencyHandler {
public:
    // Only references are kept, so all three objects must outlive this one and the routines that
    // it has started.
    CharacterCutsceneDependencyHandler(ICharacterLoader& characterLoader,
                                       ICharacterAnimationClipLoader& characterAnimationClipLoader,
                                       const ICharacterSceneObjectIDLookup& characterIdLookup)
        : characterLoader_(characterLoader),
          characterAnimationClipLoader_(characterAnimationClipLoader),
          characterIdLookup_(characterIdLookup) {}

    // Ends at once if cutscene is null. The routine holds its own share of the data, which
    // therefore stays alive while people are loading.
    Routine PrepareDependencies(std::shared_ptr<const CutsceneData> cutscene) override;

private:
    // What one person needs for the scene. There is one of these for each id, however many actions
    // name the person.
    struct RequiredCharacter {
        std::string characterId;
        // Without repeats, in the order in which the actions first name them.
        std::vector<std::string> animations;
    };
    std::vector<RequiredCharacter> FindRequiredCharacters(const CutsceneData& cutscene) const;
    Routine Load(RequiredCharacter needs);

    ICharacterLoader& characterLoader_;
    ICharacterAnimationClipLoader& characterAnimationClipLoader_;
    const ICharacterSceneObjectIDLookup& characterIdLookup_;
};

// Has no methods to call, because the work is started by events. The virtual destructor lets an
// owner hold and destroy a preloader through this type.
struct ICharacterAnimationPreloader {
    virtual ~ICharacterAnimationPreloader() = default;
};

// Preloads all animations that people need in the scenes that have started so far.
class CharacterAnimationPreloader final : public ICharacterAnimationPreloader {
public:
    // Listens from here on. The handlers keep a pointer to this object, so it has to stay at the
    // same address.
    CharacterAnimationPreloader(ICharacterPlacementController& placementController,
                                ICutsceneEvents& cutsceneEvents,
                                IBackgroundCutsceneControllerEvents& backgroundCutsceneEvents);

private:
    void PrepareFor(const CutsceneData* cutscene);
    void Preload(const std::string& characterId, Node& character) const;

    const ICharacterPlacementController& placementController_;
    // Names of animations by the id that the actions give. Nothing is taken out when a scene ends,
    // so a person who is placed much later still gets the full list.
    std::map<std::string, std::vector<std::string>> requiredAnimations_;
    // Declared last, so that the map exists before a handler can run, and the handlers are
    // disconnected before the map is destroyed.
    const Connection characterPlaced_, cutsceneWillRun_, backgroundCutsceneWillStart_;
};

// Holds the preloader as a direct member, so the two live equally long and the pointer in its
// handlers stays good.
struct CharacterAnimationPreloadingSystem {
    CharacterAnimationPreloadingSystem(ICutsceneEvents& cutsceneEvents,
                                       ICharacterPlacementController& placementController,
                                       IBackgroundCutsceneControllerEvents& backgroundEvents)
        : animationPreloader(placementController, cutsceneEvents, backgroundEvents) {}
    CharacterAnimationPreloader animationPreloader;
};
