// Fetches minigames in the background, so that they are there when somebody wants to play.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <map>

struct IMinigame;

struct IMinigamePreloader {
    virtual ~IMinigamePreloader() = default;
    Event<> PreloadStateChanged;  // one has ended, whatever came of it

    // Its art, then a level; below 0 only the art. Nothing if both are being loaded or are there.
    virtual void PreloadMinigame(IMinigame& minigame, int preloadLevel) = 0;
    virtual void PreloadMinigameLevel(IMinigame& minigame, int levelIndex) = 0;
    virtual bool IsPreloading(const IMinigame& minigame) const = 0;

    // At most two seconds: what isn't there by then goes on loading. Wait behind a curtain.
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

    std::map<std::string, Fiber> preloadFibers_;  // by the ids of the minigames
};
