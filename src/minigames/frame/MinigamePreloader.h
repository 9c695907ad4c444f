// Loads minigames in the background, so that they're ready when somebody wants to play.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <map>

struct IMinigame;

struct IMinigamePreloader {
    virtual ~IMinigamePreloader() = default;
    Event<> PreloadStateChanged;  // a minigame has been loaded, or couldn't be

    // Loads the minigame's files, then a level, unless `preloadLevel` is below 0. Does nothing if
    // they're loaded or being loaded already.
    virtual void PreloadMinigame(IMinigame& minigame, int preloadLevel) = 0;
    virtual void PreloadMinigameLevel(IMinigame& minigame, int levelIndex) = 0;
    virtual bool IsPreloading(const IMinigame& minigame) const = 0;

    // Ends after two seconds at the latest; the rest goes on loading in the background. Cover the
    // screen before you wait for this.
    Routine LoadArtOf(std::vector<IMinigame*> minigames);
};

class MinigamePreloader final : public IMinigamePreloader {
public:
    void PreloadMinigame(IMinigame& minigame, int preloadLevel) override;
    void PreloadMinigameLevel(IMinigame& minigame, int levelIndex) override;
    bool IsPreloading(const IMinigame& minigame) const override;

private:
    Routine PreloadFlow(IMinigame* minigame, int levelIndex);
    Routine PreloadLevel(IMinigame* minigame, int levelIndex);

    std::map<std::string, Fiber> preloadFibers_;  // by minigame id
};
